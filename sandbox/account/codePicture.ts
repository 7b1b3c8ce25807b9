/**
 * Draws digits into an array of colour indexes, one byte per pixel, and wraps that array in the
 * parts of a GIF file. Each digit is a grid of five by seven cells, found by its value as index,
 * so the order of the grids matters.
 */
const digits = [
  ['01110', '10001', '10011', '10101', '11001', '10001', '01110'],
  ['00100', '01100', '00100', '00100', '00100', '00100', '01110'],
  ['01110', '10001', '00001', '00110', '01000', '10000', '11111'],
  ['01110', '10001', '00001', '00110', '00001', '10001', '01110'],
  ['00010', '00110', '01010', '10010', '11111', '00010', '00010'],
  ['11111', '10000', '11110', '00001', '00001', '10001', '01110'],
  ['01110', '10000', '11110', '10001', '10001', '10001', '01110'],
  ['11111', '00001', '00010', '00100', '01000', '01000', '01000'],
  ['01110', '10001', '01110', '10001', '10001', '10001', '01110'],
  ['01110', '10001', '10001', '01111', '00001', '00001', '01110'],
]
const width = 110
const height = 40
const scale = 4
/**
 * GIF stores 16-bit numbers low byte first: 110 becomes 110, 0.
 */
const word = (value: number) => [value & 255, value >> 8]

/** A code of digits as a GIF picture in Base64. */
export function codePicture(code: string): string {
  const pixels = new Uint8Array(width * height)
  ;[...code].forEach((digit, place) => {
    // Four digits fit: the last one starts at 8 + 3 * 25 = 83 and ends before 103. A fifth would
    // run past the width of 110 into the next pixel row.
    const left = 8 + place * 25
    const top = 5 + ((place * 3) % 5)
    for (let y = 0; y < 7 * scale; y++) {
      for (let x = 0; x < 5 * scale; x++) {
        const row = digits[Number(digit)]![Math.floor(y / scale)]!
        if (row[Math.floor(x / scale)] === '1') pixels[(top + y) * width + left + x] = 1
      }
    }
  })
  // LZW without compression, a code for each pixel; clearing the code table in time keeps each one byte long.
  const codes: number[] = []
  for (let i = 0; i < pixels.length; i += 120) codes.push(0x80, ...pixels.subarray(i, i + 120))
  codes.push(0x81)
  const blocks: number[] = []
  // GIF data comes in blocks of at most 255 bytes, each led by its length; a zero ends them.
  for (let i = 0; i < codes.length; i += 255) {
    const block = codes.slice(i, i + 255)
    blocks.push(block.length, ...block)
  }
  // Two colours in use plus 126 black ones fill the 128 entries that the header announces.
  const colors = [0xf2, 0xf5, 0xf7, 0x2f, 0x4a, 0x5c, ...new Array<number>(126 * 3).fill(0)]
  return Buffer.from([
    ...Buffer.from('GIF89a'),
    ...[...word(width), ...word(height), 0xf6, 0, 0, ...colors],
    ...[0x2c, 0, 0, 0, 0, ...word(width), ...word(height), 0, 7, ...blocks, 0, 0x3b],
  ]).toString('base64')
}
