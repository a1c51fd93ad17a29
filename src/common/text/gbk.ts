/** Text as the bytes of the GBK encoding, which some of the server's calls read. */

let table: Uint16Array | undefined

/** The codes of all two-byte characters, read out of the browser's own decoder. */
function build() {
  const codes: number[] = []
  for (let high = 0x81; high <= 0xfe; high++) {
    for (let low = 0x40; low <= 0xfe; low++) if (low !== 0x7f) codes.push((high << 8) | low)
  }
  const bytes = new Uint8Array(codes.length * 3)
  for (const [i, code] of codes.entries()) bytes.set([code >> 8, code & 255, 10], i * 3)
  const found = new Uint16Array(0x10000)
  const signs = new TextDecoder('gbk').decode(bytes).split('\n')
  signs.forEach((sign, i) => {
    if (sign.length === 1 && sign !== '\ufffd') found[sign.charCodeAt(0)] ||= codes[i]
  })
  return found
}

/** What GBK lacks becomes "?"; the euro sign is the single byte 0x80. */
function gbkBytes(text: string) {
  table ??= build()
  const bytes: number[] = []
  for (const sign of text) {
    const code = sign.codePointAt(0) ?? 0
    if (code < 0x80) bytes.push(code)
    else if (code === 0x20ac) bytes.push(0x80)
    else if (code < 0x10000 && table[code]) bytes.push(table[code] >> 8, table[code] & 255)
    else bytes.push(0x3f)
  }
  return Uint8Array.from(bytes)
}

/** Base64 of the GBK bytes. */
export const gbkBase64 = (text: string) => btoa(String.fromCharCode(...gbkBytes(text)))

/** The text behind `gbkBase64`. */
export const fromGbkBase64 = (code: string) =>
  new TextDecoder('gbk').decode(Uint8Array.from(atob(code), (sign) => sign.charCodeAt(0)))
