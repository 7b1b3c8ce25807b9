/*
 * Checks the calendar of the sign-in page and the signing of a day, with the clock set before the
 * screen opens wherever the date matters. The month layout is tested as a plain function, the rest
 * through the screen with failing or lost answers.
 */
import { expect, test, vi } from 'vitest'
import { monthCells } from '@/pages/bonus/sign/month'
import { openScreen } from '../openScreen'

/**
 * Takes the type of answer from the parameters of openScreen, so it follows any change there.
 */
const open = (answer?: NonNullable<Parameters<typeof openScreen>[1]>['answer']) =>
  openScreen('/pages/bonus/sign/sign', { as: 'customer', answer })

// The last three columns are blank cells ahead, days, and blank cells behind, with weeks starting
// on Sunday. February 2024 begins on a Thursday: 4 + 29 + 2 = 35 cells, or five weeks.
test.each([
  [2024, 2, 4, 29, 2],
  [2026, 2, 0, 28, 0],
  [2026, 10, 4, 31, 0],
  [2027, 1, 5, 31, 6],
])('%i-%i stands in whole weeks', (year, month, ahead, days, behind) => {
  const cells = monthCells(year, month)
  expect(cells.map(({ date }) => Boolean(date))).toEqual([
    ...Array<boolean>(ahead).fill(false),
    ...Array<boolean>(days).fill(true),
    ...Array<boolean>(behind).fill(false),
  ])
  expect(cells[ahead]!.date).toBe(`${year}-${String(month).padStart(2, '0')}-01`)
})

// In China's time zone 16:00 UTC is midnight, so the last two rows lie on either side of the
// change from the 17th to the 18th.
test.each([
  ['noon', '2026-12-18T04:00:00Z'],
  ['midnight', '2026-12-17T16:00:00Z'],
  ['the evening before', '2026-12-17T15:59:00Z'],
])('at %s a day is signed once, and shows so only when the server has booked it', async (_, time) => {
  vi.setSystemTime(time)
  let broken = true
  const screen = await open(({ method }) =>
    method === 'POST' && broken ? Response.json({ code: 500, msg: '签到失败' }) : undefined,
  )
  expect(screen.text()).toContain('已连续签到 天 3')
  await screen.tap('签到')
  expect(screen.text()).not.toContain('已签到')
  broken = false
  screen.find('签到').click()
  await screen.tap('签到')
  // One request is the refused attempt and the other comes from the click and tap together, so the
  // double click counted once.
  expect(screen.requests.filter(({ method }) => method === 'POST')).toHaveLength(2)
  expect(screen.text()).toContain('今日获得+5积分')
  expect(screen.all('.signed')).toHaveLength(5)
  expect((screen.find('已签到') as HTMLButtonElement).disabled).toBe(true)
})

test('a day shows as signed also when the answer was lost', async () => {
  vi.setSystemTime('2026-12-18T04:00:00Z')
  const loses = ({ method, url }: { method: string; url: string }) =>
    method === 'POST' && url === '/app/userreport'
  const screen = await openScreen('/pages/bonus/sign/sign', { as: 'customer', loses })
  await screen.tap('签到')
  expect(screen.text()).toContain('今日获得+5积分')
  expect((screen.find('已签到') as HTMLButtonElement).disabled).toBe(true)
})

test('only the current month can be signed, not the same one a year ago', async () => {
  vi.setSystemTime('2026-12-18T04:00:00Z')
  const screen = await open()
  // Twelve steps back from December 2026 lead to December 2025, so comparing month numbers without
  // the year would wrongly allow signing.
  for (let month = 0; month < 12; month++) await screen.tap('上个月')
  expect(screen.text()).toContain('2025年12月')
  expect((screen.find('签到') as HTMLButtonElement).disabled).toBe(true)
  expect((screen.find('上个月') as HTMLButtonElement).disabled).toBe(true)
})
