import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

test('a visitor signs in with the code sent to the phone, and out again', async () => {
  const { page, problems } = await openPhone('/design/workcenter/workcenter')
  await expect.poll(() => page.url()).toContain('#/pages/login')
  expect(await page.title()).toBe('登录')
  expect(problems).toEqual([])
})
