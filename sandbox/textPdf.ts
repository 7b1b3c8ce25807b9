/** A page with a heading and lines below it, in a font that every PDF reader knows. */
export function textPdf(title: string, lines: string[]): Uint8Array<ArrayBuffer> {
  // Writes each character as four hex digits, so 'A' becomes <0041>. The document thus stays
  // ASCII, and the lengths taken from strings below equal bytes.
  const text = (value: string) =>
    `<${[...value].map((letter) => letter.charCodeAt(0).toString(16).padStart(4, '0')).join('')}>`
  const page = [
    `BT /F 20 Tf 72 760 Td ${text(title)} Tj ET`,
    ...lines.map((line, index) => `BT /F 11 Tf 72 ${720 - 24 * index} Td ${text(line)} Tj ET`),
  ].join('\n')
  // An object's number is its place here plus one, and references such as 4 0 R rely on it, so a
  // new object belongs at the end.
  const objects = [
    '<</Type/Catalog/Pages 2 0 R>>',
    '<</Type/Pages/Kids[3 0 R]/Count 1>>',
    '<</Type/Page/Parent 2 0 R/MediaBox[0 0 595 842]/Contents 4 0 R/Resources<</Font<</F 5 0 R>>>>>>',
    `<</Length ${page.length}>>stream\n${page}\nendstream`,
    '<</Type/Font/Subtype/Type0/BaseFont/STSong-Light/Encoding/UniGB-UCS2-H/DescendantFonts[6 0 R]>>',
    '<</Type/Font/Subtype/CIDFontType0/BaseFont/STSong-Light/FontDescriptor 7 0 R' +
      '/CIDSystemInfo<</Registry(Adobe)/Ordering(GB1)/Supplement 2>>/DW 1000/W[1 95 500]>>',
    '<</Type/FontDescriptor/FontName/STSong-Light/Flags 4/FontBBox[-25 -254 1000 880]' +
      '/ItalicAngle 0/Ascent 880/Descent -120/CapHeight 880/StemV 93>>',
  ]
  let pdf = '%PDF-1.4\n'
  // An xref entry must be exactly 20 bytes, line end included, and give the offset at which its
  // object starts; hence the padding and the blank before the newline.
  const starts = objects.map((object, index) => {
    const start = pdf.length
    pdf += `${index + 1} 0 obj${object}endobj\n`
    return `${String(start).padStart(10, '0')} 00000 n \n`
  })
  const table = pdf.length
  pdf += `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${starts.join('')}`
  pdf += `trailer<</Size ${objects.length + 1}/Root 1 0 R>>\nstartxref\n${table}\n%%EOF`
  return new TextEncoder().encode(pdf)
}
