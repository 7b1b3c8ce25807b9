/*
 * Opens the mine page as `region`, taps login, goes back, and prints the text and address each
 * time.
 */
import { expect, test } from 'vitest'
import { openScreen } from './openScreen'

test('x', async () => {
  const s = await openScreen('/pages/mine/index', { as: 'region' })
  console.log(
    s.text(),
    s.url(),
    s.requests.map((r) => r.url),
  )
  await s.tap('login')
  console.log(s.text(), s.url())
  await s.back()
  console.log(s.text(), s.url())
  expect(1).toBe(1)
})
