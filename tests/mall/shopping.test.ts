/*
 * These tests work the shop's screens as a user would, by tapping, filling in and reading text,
 * and then look at the requests sent, the address reached or `localStorage`. `openScreen` opens an
 * address for a role; its `answer` option can replace the reply to a request, and returning
 * undefined there leaves the request to the ordinary server. Where the checkout or the inquiry
 * form would open, `openShop` records the address instead. Clicks made directly on an element are
 * mostly followed by `settled()`, so that the screen has caught up before it is read.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

/** Of the checkout and the inquiry form only the addresses are told, in `opened`. */
async function openShop(url: string) {
  const screen = await openScreen(url, { as: 'customer' })
  const { $tab } = await import('@/utils/tab')
  const { pageUrl } = await import('@/platform/navigation')
  const opened: string[] = []
  // Stands in for the navigation, so the target screen is not loaded. `push` returns the new
  // length, which is above 0, and so the caller is told that the navigation succeeded. Addresses
  // are decoded to be readable in comparisons.
  $tab.navigateTo = async (to, query) => opened.push(decodeURIComponent(pageUrl(to, query))) > 0
  return Object.assign(screen, { opened })
}

const catalogue = '/design/product/ywProduct'
const detail = '/design/product/productDetail?id=1'

// `shown` and `hidden` are lists separated by spaces: '¥86 立即下单 咨询' stands for three texts. All of
// the first must be on the screen and none of the second. An empty role is a visitor who has not
// signed in.
test.each([
  ['', catalogue, '获取价格', '¥86 立即下单 咨询'],
  ['customer', catalogue, '¥86 立即下单 咨询', '获取价格'],
  ['customer_check', catalogue, '手提式干粉灭火器', '¥86 立即下单 获取价格'],
  ['customer_new', catalogue, '获取价格', '¥86 立即下单'],
  ['newcomer', catalogue, '获取价格', '¥86 立即下单'],
  ['region', catalogue, '¥86 立即下单 咨询', '获取价格'],
  ['service', catalogue, '手提式干粉灭火器', '¥86 立即下单 获取价格'],
  ['', detail, '获取价格 加入购物车 立即购买 咨询 LM-P36，白色', '单价：'],
  ['customer', detail, '单价： 促销价： 立即购买', '获取价格'],
  ['region', detail, 'LED平板灯', '单价： 立即购买 咨询 获取价格'],
  ['newcomer', detail, '获取价格', '单价： 立即购买 咨询'],
])('"%s" at %s sees prices and buttons as far as they may', async (as, url, shown, hidden) => {
  const text = (await openScreen(url, { as })).text()
  // Comparing the missing parts with an empty list makes a failure name the texts concerned.
  expect(shown.split(' ').filter((part) => !text.includes(part))).toEqual([])
  expect(hidden.split(' ').filter((part) => text.includes(part))).toEqual([])
})

test.each([
  ['', '您还没有登录，是否登录？'],
  ['customer_check', '审核中'],
  ['customer_new', '请进行企业认证'],
])('"%s" can choose but is shown the next step before anything is ordered', async (as, prompt) => {
  const screen = await openScreen(detail, { as })
  await screen.tap('立即购买')
  screen.all('.variant-popup footer button')[0]!.click()
  await screen.settled()
  expect(screen.text()).toContain(prompt)
  expect(screen.requests.some(({ url }) => url === '/app/addCart')).toBe(false)
})

test('a company whose orders are not open yet is told before it chooses anything, until they are', async () => {
  // Read anew whenever the customer is requested, so changing it later takes effect without
  // opening the screen again. The second tap succeeds because the screen asks for the customer
  // once more.
  let isPlaceOrder = '0'
  const screen = await openScreen(catalogue, {
    as: 'customer',
    answer: ({ url }) =>
      url === '/app/getCustomer'
        ? Response.json({
            code: 200,
            data: {
              customerId: 601,
              companyCode: '91310115MA1K4C7X2P',
              busUserExtend: { isRegister: '3' },
              isPlaceOrder,
            },
          })
        : undefined,
  })
  await screen.tap('立即下单')
  expect(screen.text()).toContain('贵公司尚未开通下单')
  expect(screen.all('.variant-popup')).toEqual([])
  isPlaceOrder = '1'
  await screen.tap('立即下单')
  expect(screen.all('.variant-popup')).toHaveLength(1)
})

test('a company whose orders are not open sends an inquiry from its cart all the same', async () => {
  // Type '2' is the line that may become an inquiry. Its copy in the cart has type '1' and needs
  // orders to be open.
  const line = { id: 1, productName: '非标护栏', serviceType: '1', type: '2', num: 1, minNum: 1, saleCost: 9 }
  const replies: Record<string, unknown> = {
    '/app/getCustomer': { companyCode: '1', busUserExtend: { isRegister: '3' }, isPlaceOrder: '0' },
    '/app/getConfig/op_product_type2': { configValue: '0' },
    '/app/getCart': [line, { ...line, id: 2, productName: '灭火器', type: '1' }],
  }
  const screen = await openScreen('/design/product/shopCar', {
    as: 'customer',
    answer: ({ url }) => (url in replies ? Response.json({ code: 200, data: replies[url] }) : undefined),
  })
  const tick = async (place: number) => {
    screen.all('.lines .van-checkbox')[place]!.click()
    await screen.settled()
  }
  // The ordinary product is tried first and stopped with a message. Then the first line is ticked,
  // and the same button leads to the inquiry form.
  await tick(1)
  await screen.tap('立即购买')
  expect(screen.message()).toBe('贵公司尚未开通下单，请联系客服')
  await tick(0)
  await screen.tap('立即购买')
  expect(screen.url()).toMatch('/design/zxd/addform')
})

test('a customer chooses a variant, which goes into the cart and to the checkout', async () => {
  const screen = await openShop(detail)
  // Five at the price of the promotion.
  expect(screen.text()).toContain('总计：546.15元')
  await screen.tap('立即购买')
  // The choices end up as codes in the request: the colour as '1' and the model as
  // `productBrandDetailId` 112.
  await screen.tap('银色')
  await screen.tap('LM-P48')
  const [add, buy] = screen.all('.variant-popup footer button')
  add!.click()
  await screen.settled()
  const goods = { productId: 1, productBrandId: 11, productBrandDetailId: 112, num: 5, color: '1' }
  expect(screen.requests.find(({ url }) => url === '/app/addCart')?.body).toEqual(goods)
  buy!.click()
  await screen.settled()
  // The chosen goods travel to the checkout as JSON in the address, with the unit and
  // `timeInterval` added to what the cart received.
  const [address, record] = screen.opened[0]!.split('?data=')
  expect(address).toBe('/design/product/buy')
  expect(JSON.parse(record!)).toEqual({ ...goods, unit: '盏', timeInterval: 3 })
})

test('a like shows at once, and is taken back where the server refuses it', async () => {
  // Holds the function that completes the waiting request. It is replaced once the like is sent,
  // which lets the test look at the screen before the server has replied.
  let answer = (_?: Response) => {}
  const screen = await openScreen(catalogue, {
    as: 'customer',
    answer: ({ url }) =>
      url === '/app/updateStar' ? new Promise((resolve) => (answer = resolve)) : undefined,
  })
  const likes = () => Number(screen.all('.like')[0]!.textContent)
  const count = likes()
  // The first round leaves the reply to the ordinary server, and the like stays. The second click
  // takes the like back, showing `count` at once, but the refusal restores `count + 1`.
  for (const [reply, shown, kept] of [
    [undefined, count + 1, count + 1],
    [Response.json({ code: 500, msg: '请稍后再试' }), count, count + 1],
  ] as const) {
    screen.all('.like')[0]!.click()
    await screen.settled()
    expect(likes()).toBe(shown)
    answer(reply)
    await screen.settled()
    expect(likes()).toBe(kept)
  }
})

test('what a visitor has searched for goes to the server after signing in', async () => {
  const visitor = await openScreen('/design/product/search?name=灯')
  await visitor.tap('门禁')
  await visitor.tap('灯')
  // The latest search comes first and a repeated one is moved, not doubled: 灯, 门禁, 灯 leaves two
  // entries.
  const kept = [{ name: '灯' }, { name: '门禁' }]
  expect(JSON.parse(localStorage.getItem('lastSearchOption')!)).toEqual(kept)
  // The server refuses the list here, so it has to stay in `localStorage` or the searches would be
  // lost. It is removed after the next opening, where the server accepts it.
  await openScreen('/design/product/search', {
    as: 'customer',
    answer({ url }) {
      if (url === '/app/addLastSearch') return Response.json({ code: 500, msg: '服务器忙' })
    },
  })
  expect(JSON.parse(localStorage.getItem('lastSearchOption')!)).toEqual(kept)
  const customer = await openScreen('/design/product/search', { as: 'customer' })
  expect(customer.requests.find(({ url }) => url === '/app/addLastSearch')?.body).toEqual(kept)
  expect(localStorage.getItem('lastSearchOption')).toBeNull()
})

test('a search for nothing starts anew', async () => {
  const screen = await openScreen('/design/product/search?name=灯', { as: 'customer' })
  expect(screen.all('.mall-search .rows')[0]!.textContent).toContain('灯')
  const before = screen.requests.length
  await screen.fill('请输入关键字搜索', '')
  screen.all('.field button')[0]!.click()
  await screen.settled()
  expect(screen.all('.mall-search .rows')).toEqual([])
  // Clearing the field empties the results without asking the server for everything.
  expect(screen.requests).toHaveLength(before)
})

const cart = '/design/product/shopCar'
const boxes = (screen: Screen) => screen.all('.van-checkbox')

test('the cart sums up what is ticked, stores its numbers and opens the checkout', async () => {
  const screen = await openShop(cart)
  boxes(screen)[1]!.click()
  await screen.settled()
  expect(screen.all('.total')[0]!.textContent).toContain('1974.00')
  // One more piece at 329 takes the total from 1974 to 2303, that is from six to seven.
  screen.all('.van-stepper__plus')[1]!.click()
  await screen.settled()
  expect(screen.all('.total')[0]!.textContent).toContain('2303.00')
  await screen.tap('定制产品')
  boxes(screen)[0]!.click()
  await screen.settled()
  expect(screen.all('.total')[0]!.textContent).toContain('26705.00')
  // Changing between the two kinds of product drops what was ticked, so the total returns to 0 and
  // the line has to be ticked again.
  await screen.tap('标准产品')
  expect(screen.all('.total')[0]!.textContent).toContain('：0')
  boxes(screen)[1]!.click()
  await screen.tap('立即购买')
  const sent = screen.requests.find(({ url }) => url === '/app/editCartList')!.body as { num: number }[]
  // The numbers of unticked lines are stored too, with the 7 set above among them, while the
  // checkout receives the ticked line alone.
  expect(sent.map(({ num }) => num)).toEqual([40, 7, 2, 1, 1])
  expect(screen.opened).toEqual(['/design/product/buy?id=2'])
})

test('nothing is bought at numbers that were not stored', async () => {
  const screen = await openScreen(cart, {
    as: 'customer',
    // A reply without a `code` counts as a failure. The screen shows its message and stays on the
    // cart, since the checkout would otherwise work with the old numbers.
    answer: ({ url }) => (url === '/app/editCartList' ? Response.json({ msg: '请重试' }) : undefined),
  })
  boxes(screen)[1]!.click()
  await screen.tap('立即购买')
  expect(screen.text()).toContain('请重试')
  expect(screen.url()).toBe(cart)
})

test('more goods made to measure than can be bought at once become an inquiry', async () => {
  const screen = await openShop(cart)
  // Leaves out the first two of five lines and ticks the other three, the number expected in
  // `localStorage` below.
  for (const box of boxes(screen).slice(2)) {
    box.click()
    await screen.settled()
  }
  await screen.tap('立即购买')
  // The goods are not in the address. `cptype` gives the key under which they were put into
  // `localStorage`.
  expect(screen.opened).toEqual(['/design/zxd/addform?type=1&role=customer&cptype=serviceCreateOne'])
  expect(JSON.parse(localStorage.getItem('serviceCreateOne')!)).toHaveLength(3)
  expect(screen.requests.some(({ url }) => url === '/app/editCartList')).toBe(false)
})

test('deleting asks first and takes only what is ticked', async () => {
  const screen = await openShop(cart)
  await screen.tap('删除所选')
  expect(screen.text()).toContain('请选择产品')
  boxes(screen)[0]!.click()
  await screen.tap('删除所选')
  await screen.tap('取消')
  // Cancelling the question must leave the server untouched. The deletion is sent after the second
  // question is confirmed, with the id of the ticked line.
  expect(screen.changes()).toEqual([])
  await screen.tap('删除所选')
  await screen.tap('删除')
  expect(screen.requests.some(({ method, url }) => method === 'DELETE' && url === '/app/delCarts/1')).toBe(
    true,
  )
  expect(boxes(screen)).toHaveLength(4)
})
