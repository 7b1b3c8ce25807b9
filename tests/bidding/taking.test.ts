/*
 * Follows the other side of a bid: a party prices dispatched work, studies the instructions, signs
 * and takes it, or turns it down or applies. The helpers stand in for typing, drawing and
 * confirming, and sent lists the recorded requests of one method, PUT unless told otherwise. Order
 * matters in the long first test, since the form asks for price, rate and signature in turn and
 * sends the signature before the offer itself.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

const sent = ({ requests }: Screen, method = 'PUT') => requests.filter((request) => request.method === method)
const isHeld = (screen: Screen, button: string) => (screen.find(button) as HTMLButtonElement).disabled

/**
 * An open question has its own 确定 after that of the page, so the last button is clicked. One call
 * submits the form, and a second one answers the question it raises.
 */
async function confirm(screen: Screen) {
  screen
    .all('button')
    .filter((button) => button.textContent.trim() === '确定')
    .at(-1)!
    .click()
  await screen.settled()
}

async function enter(screen: Screen, label: string, value: string) {
  const input = document.querySelector<HTMLInputElement>(`input[aria-label="${label}"]`)!
  input.value = value
  // Setting the value from code fires no event, so the page would not notice the new text without
  // this.
  input.dispatchEvent(new Event('input'))
  await screen.settled()
}

/** The test page has no canvas to draw on. */
async function draw(screen: Screen, signature: string) {
  const canvas = document.querySelector('canvas')!
  const pen = { beginPath() {}, lineTo() {}, stroke() {}, fillRect() {} }
  // The picture is a fixed string, so it can be recognised later in the request. Pointer capture
  // is replaced as well, because the events sent below belong to no real pointer.
  Object.assign(canvas, { getContext: () => pen, toDataURL: () => signature, setPointerCapture() {} })
  for (const type of ['pointerdown', 'pointerup']) canvas.dispatchEvent(new Event(type))
  await screen.settled()
}

test('a party prices dispatched work, studies, signs, and takes it', async () => {
  const screen = await openScreen('/design/bid/bidordersub/indexDispatch', { as: 'service' })
  await screen.tap('接单')

  await confirm(screen)
  expect(screen.message()).toBe('汇总价不能为空')
  for (const [typed, offered] of [
    ['40000', '40000.00'],
    // Nobody offers more than the guide price.
    ['999999', '46832.25'],
    ['40000', '40000.00'],
  ] as const) {
    await enter(screen, '投标价', typed)
    expect(screen.text()).toContain(`汇总价: ${offered}`)
  }
  await confirm(screen)
  expect(screen.message()).toBe('税率不能为空')
  await enter(screen, '税率', '0.1')
  await screen.tap('清单')
  await screen.tap('新增')
  await enter(screen, '单价', '100')
  document.querySelector<HTMLElement>('.step-popup--bottom > .buttons .van-button')!.click()
  await screen.settled()
  await screen.back()
  // The added line counts before tax: (40000 + 100) × 1.1 = 44110.
  expect(screen.text()).toContain('汇总价: 44110.00 补充清单价: 100.00')

  // Submitting without a signature opens the instructions, whose thirteen steps each hold the
  // button back for a time.
  await confirm(screen)
  expect(screen.message()).toBe('请签名后提交')
  await screen.pass(3000)
  expect([isHeld(screen, '下一步'), screen.text()]).toEqual([true, expect.stringContaining('1 / 13 还有')])
  const next = screen.find('下一步')
  // Twelve rounds lead from step 1 to step 13. Each lets 21 seconds pass before the button is
  // used.
  for (let step = 1; step < 13; step++) {
    await screen.pass(21_000)
    next.click()
    await screen.settled()
  }
  await screen.pass(10_000)
  expect([isHeld(screen, '完成'), screen.text()]).toEqual([true, expect.stringContaining('还有1秒')])
  // A step that has been read stays open: going back to it finds the button free at once.
  await screen.tap('上一步')
  expect(isHeld(screen, '下一步')).toBe(false)
  await screen.tap('下一步')
  await screen.pass(11_000)
  await screen.tap('完成')
  // Reading to the end is not enough; without a drawing nothing may be sent.
  expect([screen.message(), sent(screen)]).toEqual(['请签名后提交', []])
  await draw(screen, 'data:signature')
  await screen.tap('完成')
  expect(sent(screen).map(({ body }) => body)).toEqual([{ id: 4031, qianming: 'data:signature' }])

  await confirm(screen)
  await screen.tap('取消')
  expect(sent(screen)).toHaveLength(1)
  // The first call raises the question again and the second one agrees to it.
  await confirm(screen)
  await confirm(screen)
  // The signature was the first PUT, so the offer is the second.
  const { url, body } = sent(screen)[1]!
  expect(url).toBe('/bid/bidordersub/callback')
  expect(body).toMatchObject({ id: 4031, hzjPrice: 40000, taxRate: 0.1, qianming: 'data:signature' })
  const { nkFeeList, ...selections } = JSON.parse((body as { hbData: string }).hbData)
  // The total in the selections is the guide price with the added line: 46832.25 + 100 = 46932.25.
  expect(nkFeeList[0].price).toBeCloseTo(46932.25)
  expect(selections.ehsSelectList).toHaveLength(3)
  await vi.waitFor(() => expect(screen.title()).toBe('派单'))
  expect(screen.all('.row')[0]!.textContent).toContain('状态:已接单')
})

// The earlier total of 120.33 exceeds the guide price of 100 by 20.33, which is what had been
// added. With tax that makes 120.33 × 1.1 = 132.36, and at the new rate of 0.09 it makes 131.16.
test('an offer that is made again counts what was added before, at a rate that is no percentage', async () => {
  const data = {
    id: 1,
    hbPrice: 121,
    taxRate: 0.1,
    qianming: 'data:signature',
    hbData: JSON.stringify({ nkFeeList: [{ feeId: 1, price: 120.33 }] }),
    bidOrder: { zbzdjPrice: 100 },
  }
  const screen = await openScreen('/design/bid/bidordersub/bidform2?id=1', {
    as: 'service',
    answer: ({ url }) => (url === '/bid/bidordersub/1' ? Response.json({ code: 200, data }) : undefined),
  })
  expect(screen.text()).toContain('汇总价: 132.36 补充清单价: 20.33')
  await enter(screen, '税率', '9')
  expect(screen.text()).toContain('税率请填写小数，如13%填0.13')
  await confirm(screen)
  // A rate of 9 must stop the form before its question appears, not merely show a hint.
  expect(screen.all('[role=alertdialog]')).toEqual([])
  await enter(screen, '税率', '0.09')
  await confirm(screen)
  await confirm(screen)
  expect(sent(screen)).toMatchObject([{ body: { qdPrice: 20.33, hbPrice: 131.16, taxRate: 0.09 } }])
})

test('a worker may take the guide price as it stands', async () => {
  const screen = await openScreen('/design/bid/bidordersub/bidform2?id=4333', { as: 'common_worker' })
  // Neither price nor rate has been entered, and still the first complaint is about the signature.
  await confirm(screen)
  expect(screen.message()).toBe('请签名后提交')
})

test.each([
  ['indexDispatch', 'common_worker', '拒单', '/bid/bidorder/failSoldAuctionByUser', { id: 433 }, '状态:拒单'],
  ['index', 'service', '报名', '/bid/bidordersub/application', { id: 4921 }, '状态:已报名'],
])('on %s, %s can send %s', async (list, as, step, url, body, state) => {
  const screen = await openScreen(`/design/bid/bidordersub/${list}`, { as })
  const offered = () =>
    screen.all('.row-buttons button').filter((button) => button.textContent.trim() === step)
  const [button] = offered()
  // The row is kept before the action, so the new state is read from the very row that was used.
  const row = button!.closest('.row')!
  button!.click()
  await screen.settled()
  await screen.tap('取消')
  expect(sent(screen)).toEqual([])
  button!.click()
  await screen.settled()
  await confirm(screen)
  expect(sent(screen)).toMatchObject([{ url, body }])
  await vi.waitFor(() => expect(row.textContent).toContain(state))
  expect(offered()).toEqual([])
})

test('the issuer sees what each party offers, and who has won', async () => {
  const read = async (id: number) => {
    const screen = await openScreen(`/design/bid/bidorder/bidform1?id=${id}`, { as: 'project' })
    return screen.text()
  }
  // The lookahead requires that no winner is named anywhere after the empty offer.
  expect(await read(403)).toMatch(/投标价: 无 补充清单价: 无 税率\(小数\): 无 含税投标价: 无(?!.*中标对象)/)
  expect(await read(408)).toMatch(/含税投标价: 275457.97 .*中标对象 .*中标价格: 275457.97/)
})
