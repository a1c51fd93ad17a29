/** Packs files into a ZIP archive. */

/** Numbers in the order and width of the format's headers. */
function header(...fields: [width: 2 | 4, value: number][]) {
  // Exactly as long as the widths together: the end record below takes 4 + 2 + 2 + 2 + 2 + 4 + 4 +
  // 2 = 22 bytes.
  const bytes = new DataView(new ArrayBuffer(fields.reduce((sum, [width]) => sum + width, 0)))
  let place = 0
  for (const [width, value] of fields) {
    // The format puts the lowest byte first, hence `true`: 20 becomes the bytes 14 00 in hex.
    if (width === 2) bytes.setUint16(place, value, true)
    else bytes.setUint32(place, value, true)
    place += width
  }
  return bytes.buffer
}

/**
 * The CRC-32 remainder of each byte value, so that `checksum` needs one lookup per byte in place
 * of eight shifts.
 */
const CRC = Uint32Array.from({ length: 256 }, (_, byte) => {
  let value = byte
  for (let k = 0; k < 8; k++) value = value & 1 ? 0xedb88320 ^ (value >>> 1) : value >>> 1
  return value
})

export function checksum(bytes: Uint8Array) {
  let value = ~0
  for (const byte of bytes) value = CRC[(value ^ byte) & 255] ^ (value >>> 8)
  // `~` gives a signed number; the shift by 0 makes it unsigned.
  return ~value >>> 0
}

const DEFLATED = 8
const NAMES_IN_UTF8 = 0x800
/** 1 January 1980, the first day that the format knows. */
const DATE = 0x21

export async function zip(files: { name: string; content: Blob }[]): Promise<Blob> {
  const bodies: BlobPart[] = []
  const directory: BlobPart[] = []
  let place = 0
  for (const { name, content } of files) {
    const label = new TextEncoder().encode(name)
    // Method 8 means bare deflate data: plain "deflate" would add a zlib header and trailer.
    const packed = await new Response(content.stream().pipeThrough(new CompressionStream('deflate-raw'))).blob()
    const crc = checksum(new Uint8Array(await content.arrayBuffer()))
    const facts: [2 | 4, number][] = [
      [2, 20], // the version that can unpack it
      [2, NAMES_IN_UTF8],
      [2, DEFLATED],
      [2, 0],
      [2, DATE],
      [4, crc],
      [4, packed.size],
      [4, content.size],
      [2, label.length],
      [2, 0],
    ]
    const top = header([4, 0x04034b50], ...facts)
    bodies.push(top, label, packed)
    // `place` must still be where this file's own header starts, so it moves on only afterwards.
    directory.push(header([4, 0x02014b50], [2, 20], ...facts, [2, 0], [2, 0], [2, 0], [4, 0], [4, place]), label)
    // A header of 30 bytes, a name of 5 and 10 packed bytes put the next header 45 further on.
    place += top.byteLength + label.length + packed.size
  }
  const list = new Blob(directory)
  // `place` has now passed all bodies, which is where the directory begins.
  const end = header(
    [4, 0x06054b50],
    [2, 0],
    [2, 0],
    [2, files.length],
    [2, files.length],
    [4, list.size],
    [4, place],
    [2, 0],
  )
  return new Blob([...bodies, list, end], { type: 'application/zip' })
}
