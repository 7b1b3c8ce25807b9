/*
 * Documents are opened through the app's own function and judged by what appears: ink on the first
 * page, the page counter, the size after enlarging, and a message for a broken file.
 */
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

/**
 * Gives the share of pixels whose red value, the first of four, is below 128: 2 dark pixels of 100
 * give 0.02. Without a canvas it gives 0, so the poll goes on. It runs inside the page and can use
 * nothing from outside itself.
 */
const inked = (sheet: HTMLElement) => {
  const canvas = sheet.querySelector('canvas')
  if (!canvas) return 0
  const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
  return data.filter((value, index) => index % 4 === 0 && value < 128).length / (data.length / 4)
}

test('a Chinese contract without fonts of its own is shown, enlarged and closed; a broken file says so', async () => {
  const { page, problems } = await openPhone('/pages/about/about')
  const open = (address: string) =>
    page.evaluate(`import('/src/utils/openFile.ts').then(({ openFile }) => openFile('${address}'))`)

  await open('/files/documents/signed-contract.pdf')
  const first = page.getByRole('img', { name: '第1页' })
  await expect.poll(() => first.evaluate(inked)).toBeGreaterThan(0.01)
  await page.getByText('1 / 2').waitFor()
  const { width } = (await first.boundingBox())!
  await page.getByRole('button', { name: '放大' }).tap()
  await expect.poll(async () => (await first.boundingBox())!.width).toBeCloseTo(width * 1.5, 0)
  await page.getByRole('img', { name: '第2页' }).evaluate((sheet) => sheet.scrollIntoView())
  await page.getByText('2 / 2').waitFor()
  await page.goBack()
  await first.waitFor({ state: 'detached' })
  // Checked before the broken file is opened, so that its failure does not count.
  expect(problems).toEqual([])

  await page.route('**/broken.pdf', (route) =>
    route.fulfill({ contentType: 'application/pdf', body: 'no document' }),
  )
  await open('/files/broken.pdf')
  await page.getByText('文件已损坏，无法显示').waitFor()
})
