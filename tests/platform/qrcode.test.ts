import jsQR from 'jsqr'
import { expect, test } from 'vitest'
import { qrPicture } from '@/platform/qrcode'

/** The picture as a camera sees it: three pixels for each of its squares, which are ten units wide. */
function pixels(address: string) {
  const svg = atob(address.split(',')[1]!)
  const inPixels = (units?: string) => Math.round(Number(units) * 0.3)
  const side = inPixels(svg.match(/width="(\d+)px"/)?.[1])
  const data = new Uint8ClampedArray(side * side * 4).fill(255)
  for (const [, x, y] of svg.matchAll(/M(\d+),(\d+)/g)) {
    for (let row = 0; row < 3; row++) {
      const start = ((inPixels(y) + row) * side + inPixels(x)) * 4
      data.fill(0, start, start + 3 * 4)
    }
  }
  return { data, side }
}

test.each([
  '/design/zhuche/zhuche?yqm=A1B2C3',
  'https://velmora.example/prod-api/#/design/xianchang/spotorderwork?spotOrderId=15',
  '绑定施工人员 👷',
])('a scanner reads back %s', async (text) => {
  const { data, side } = pixels(await qrPicture(text))
  expect(jsQR(data, side, side)?.data).toBe(text)
})
