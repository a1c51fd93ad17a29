/** A sheet of paper with a title and lines of text. Its font is the reader's own, so the file stays small. */
export function pdf(title: string, ...lines: string[]) {
  // The font's encoding reads two bytes per character, high byte first, so "A" becomes `<0041>`.
  // Hex also spares escaping brackets and keeps the file ASCII.
  const hex = (text: string) => `<${Buffer.from(text, 'utf16le').swap16().toString('hex')}>`
  // Lines stand 22 points apart from 715 down, without wrapping; the 33rd is at 11, near the
  // bottom edge.
  const text = [
    `BT /F 20 Tf 60 760 Td ${hex(title)} Tj ET`,
    ...lines.map((line, i) => `BT /F 12 Tf 60 ${715 - i * 22} Td ${hex(line)} Tj ET`),
  ].join('\n')
  // Order matters: `2 0 R` means the second entry here.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type0 /BaseFont /STSong-Light /Encoding /UniGB-UCS2-H /DescendantFonts [6 0 R] >>',
    `<< /Type /Font /Subtype /CIDFontType0 /BaseFont /STSong-Light /FontDescriptor 7 0 R /DW 1000
  /CIDSystemInfo << /Registry (Adobe) /Ordering (GB1) /Supplement 4 >> >>`,
    `<< /Type /FontDescriptor /FontName /STSong-Light /Flags 6 /FontBBox [-25 -254 1000 880] /ItalicAngle 0
  /Ascent 880 /Descent -120 /CapHeight 880 /StemV 93 >>`,
  ]
  let file = '%PDF-1.4\n'
  // Offsets count bytes, which `length` gives only while all is ASCII. Each table entry must be
  // exactly 20 bytes.
  const places = objects.map((object, i) => {
    const place = file.length
    file += `${i + 1} 0 obj\n${object}\nendobj\n`
    return `${`${place}`.padStart(10, '0')} 00000 n \n`
  })
  // Entry 0, the free one, counts too: seven objects make 8.
  const size = objects.length + 1
  const table = `xref\n0 ${size}\n0000000000 65535 f \n${places.join('')}`
  return `${file}${table}trailer << /Size ${size} /Root 1 0 R >>\nstartxref\n${file.length}\n%%EOF\n`
}
