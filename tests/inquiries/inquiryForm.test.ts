/*
 * Fills in and submits the form that creates inquiries, then compares the requests that left the
 * screen. The helpers open the form for a kind and role, enter the least it needs and pick out the
 * creating requests. Most tests go through that sequence and vary one thing: the kind, a missing
 * field, a product handed over, a file, the customer or a failing server. Failed attempts are
 * recorded too, so the counts cover attempts and not just successes.
 */
import type { Address } from '@/utils/tab'
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

const form = (kind: number, role: string, more = ''): Address =>
  `/design/zxd/addform?type=${kind}&role=${role}${more}`
/**
 * The role goes into the address and also signs the user in, so the two agree.
 */
const openForm = (kind: number, role = 'customer', more = '') =>
  openScreen(form(kind, role, more), { as: role })

/**
 * Keeps the last part of each address as the name of the call; /business/service/addone becomes
 * addone. Requests that failed on the server are included.
 */
const creations = (screen: Screen) =>
  screen.requests
    .filter(({ url }) => url.startsWith('/business/service/add'))
    .map(({ url, body }) => ({ call: url.split('/').at(-1), body: body as Record<string, unknown> }))

const valueOf = (screen: Screen, label: string) => screen.field(label).querySelector('textarea')!.value

/** Opens another screen from the one that shows. */
async function goTo(screen: Screen, url: Address) {
  // Imported at the call, after openScreen has run, and not when the test file loads. The import
  // of Address at the top is a type and loads nothing.
  const { $tab } = await import('@/utils/tab')
  await $tab.navigateTo(url)
  await screen.settled()
}

/**
 * Enters the three things the form insists on; the address is filled in by the form itself.
 */
async function fillIn(screen: Screen) {
  await screen.choose('期望探勘时间')
  await screen.choose('期望服务开始时间')
  await screen.fill('请描述您的需求', '更换走廊灯具')
}

/**
 * The click comes first because it decides which upload place receives the file. The size is in
 * bytes and matters only for the limit.
 */
async function pick(screen: Screen, button: HTMLElement, name: string, size = 1) {
  button.click()
  await screen.pick(new File([new Uint8Array(size)], name))
}

// The kind is translated for the server: kinds 2, 3 and 4 become orderCategory 4, 3 and 2. Kind 1
// has an empty category when a customer sends it and 1 when customer service does. The comparison
// is strict about types, so type is the number 1 for kind 3 but the text '1' for kind 4.
test.each([
  [1, 'customer', 'addone', { orderCategory: '', type: '', customerId: '' }],
  [2, 'customer', 'addKhCommon', { orderCategory: 4, type: '', customerId: '' }],
  [3, 'customer', 'addKhCommon', { orderCategory: 3, type: 1, customerId: '' }],
  [4, 'customer', 'addKhCommon', { orderCategory: 2, type: '1', customerId: '' }],
  [1, 'customer_service', 'addCommon', { orderCategory: 1, type: '', customerId: 601 }],
  [4, 'customer_service', 'addCommon', { orderCategory: 2, type: '1', customerId: 601 }],
])('an inquiry of kind %i by %s goes out as %s', async (kind, role, call, own) => {
  const screen = await openForm(kind, role)
  await fillIn(screen)
  await screen.tap('立即创建')
  // The chosen day depends on when the test runs, so just its form is checked.
  const day = expect.stringMatching(/^\d{4}-\d\d-\d\d$/)
  expect(creations(screen)).toEqual([
    {
      call,
      body: {
        ...own,
        addressId: 1,
        startTime: day,
        serviceTime: day,
        duration: 0,
        demand: '更换走廊灯具',
        fileUrl: '',
        imageUrl: '',
        drawingUrl: '',
        videoUrl: '',
        productList: null,
      },
    },
  ])
  expect(screen.message()).toBe('订单创建成功')
})

// Each round submits, reads the one message and mends that field, so the next round must name the
// next field. The repair type is chosen beforehand to show that it arrives as '3' instead of the
// preset '1'.
test('what is missing is named in the order of the form, and nothing is sent', async () => {
  const screen = await openForm(4)
  await screen.choose('维修类别', '空调维修')
  const steps = [
    ['请选择期望探勘时间', () => screen.choose('期望探勘时间')],
    ['请选择期望服务开始时间', () => screen.choose('期望服务开始时间')],
    ['请选填写需求', () => screen.fill('请描述您的需求', '空调漏水')],
  ] as const
  for (const [expected, mend] of steps) {
    await screen.tap('立即创建')
    expect(screen.message()).toBe(expected)
    await mend()
  }
  expect(creations(screen)).toEqual([])
  await screen.tap('立即创建')
  expect(creations(screen)[0]!.body).toMatchObject({ type: '3', demand: '空调漏水' })
})

/**
 * The fields note and, in the product below, extra have no place in the form, but must reach the
 * server unchanged.
 */
const lines = [
  { id: 7, productName: '平板灯', saleCost: 0.1, num: 3, note: '随单' },
  { id: 8, productName: '摄像机', saleCost: 329, num: 2 },
]
const product = { id: 3, name: '门禁一体机', extra: { kept: true } }

test.each([
  ['the lines of the cart', 1, 'serviceCreateOne', JSON.stringify(lines), lines, '摄像机'],
  ['a product', 2, 'serviceCreateFour', JSON.stringify(product), product, '门禁一体机'],
  ['no product', 2, 'serviceCreateFour', '""', null, ''],
  ['a broken record', 1, 'serviceCreateOne', '[{', null, ''],
])('handed over: %s', async (_, kind, key, stored, sent, shown) => {
  // cptype in the address names this storage key, so the record must be there before the form
  // opens.
  localStorage.setItem(key, stored)
  const screen = await openForm(kind, 'customer', `&cptype=${key}`)
  expect(screen.text()).toContain(shown)
  await fillIn(screen)
  await screen.tap('立即创建')
  // The server gets the record as JSON text. Where nothing usable was stored, sent is null and the
  // && passes that null on.
  expect(creations(screen)[0]!.body.productList).toBe(sent && JSON.stringify(sent))
})

test('a failure keeps the input; what was created is created once, and the form closes', async () => {
  let broken = true
  const screen = await openScreen('/design/zxd/customerIndexAll', {
    as: 'customer',
    answer: ({ url }) =>
      broken && url.endsWith('addKhCommon') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  // Opened on top of the list, so that the form has a screen to return to when it closes.
  await goTo(screen, form(2, 'customer'))
  await fillIn(screen)
  await screen.tap('立即创建')
  expect(screen.message()).toBe('系统繁忙')

  broken = false
  // The button is kept because it is clicked three times: twice in a row, and once more after the
  // creation succeeded but perhaps before the form has gone.
  const button = screen.find('立即创建')
  button.click()
  button.click()
  await screen.settled()
  button.click()
  await vi.waitFor(() => expect(screen.url()).toBe('/design/zxd/customerIndexAll'))
  // One entry is the failed attempt, the other the success; the extra clicks add none. The second
  // text was not typed again, so the input survived the failure.
  expect(creations(screen).map(({ body }) => body.demand)).toEqual(['更换走廊灯具', '更换走廊灯具'])
})

test('the photos that go out are those that show; a video that is too large is refused', async () => {
  const screen = await openForm(3)
  await fillIn(screen)
  // Looked up afresh each time, because a place disappears once its files are complete and returns
  // when one is removed.
  const add = () => screen.all('[aria-label=添加文件]')
  await pick(screen, add()[0]!, 'a.jpg')
  await pick(screen, add()[0]!, 'b.jpg')
  // Both photos are there: the only place left is the video's.
  expect(add()).toHaveLength(1)
  // One byte more than 100 * 2 ** 20, the smallest size over the limit.
  await pick(screen, add()[0]!, 'long.mp4', 100 * 2 ** 20 + 1)
  expect(screen.message()).toBe('文件不能超过100MB')
  screen.all('[aria-label$="a.jpg"]').at(-1)!.click()
  await screen.settled()
  await pick(screen, add()[0]!, 'c.jpg')
  await screen.tap('立即创建')
  // Removing a.jpg and adding c.jpg leaves b before c, joined by a comma. The refused video leaves
  // no trace.
  expect(creations(screen)[0]!.body).toMatchObject({
    imageUrl: expect.stringMatching(/^[^,]*b\.jpg,[^,]*c\.jpg$/),
    videoUrl: '',
  })
})

test('another customer brings their own address, and nothing goes out to that of the last one', async () => {
  let broken = false
  const screen = await openScreen(form(1, 'customer_service'), {
    as: 'customer_service',
    answer: ({ url }) =>
      broken && url.includes('listByCustomerId') ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
  })
  await fillIn(screen)
  // Set once the first customer's address is loaded, so that only the new customer's list fails.
  // Address 1 must not go out under customer 602.
  broken = true
  await screen.choose('选择客户', '赵启明')
  await screen.tap('立即创建')
  await screen.tap('取消')
  expect(creations(screen)).toEqual([])
  broken = false
  await screen.tap('加载失败，点击重试')
  expect(valueOf(screen, '服务地址')).toContain('申长路688号')
  await screen.tap('立即创建')
  expect(creations(screen)[0]!.body).toMatchObject({ customerId: 602, addressId: 4 })
})

test.each([
  ['customer', 'customerAddresslist'],
  ['customer_service', 'listByCustomerId'],
])(
  'an inquiry by %s goes out without its address after a failed %s only if the user agrees',
  async (role, call) => {
    let broken = true
    // Stands in for the outer openForm, adding an answer that fails while broken is set.
    const openForm = () =>
      openScreen(form(1, role), {
        as: role,
        answer: ({ url }) =>
          broken && url.includes(call) ? Response.json({ code: 500, msg: '系统繁忙' }) : undefined,
      })
    const screen = await openForm()
    await fillIn(screen)
    for (const button of ['立即创建', '取消']) await screen.tap(button)
    expect(creations(screen)).toEqual([])
    broken = false
    // Submitting again also reads the address again: nothing was chosen by hand, yet address 1
    // goes out.
    await screen.tap('立即创建')
    expect(creations(screen)).toMatchObject([{ body: { addressId: 1 } }])

    broken = true
    const another = await openForm()
    await fillIn(another)
    // 直接创建 is the user's consent, and the inquiry then goes out with addressId null.
    for (const button of ['立即创建', '直接创建']) await another.tap(button)
    expect(creations(another)).toMatchObject([{ body: { addressId: null } }])
  },
)

// Unlike a missing address, a missing customer cannot be waved through: there is a message, but no
// request.
test('customer service creates no inquiry without its customer', async () => {
  const screen = await openScreen(form(1, 'customer_service'), {
    as: 'customer_service',
    answer: ({ url }) => (url.includes('listNoCheckScope') ? Response.json({ code: 500 }) : undefined),
  })
  await fillIn(screen)
  await screen.tap('立即创建')
  expect([screen.message(), creations(screen)]).toEqual(['加载失败，请重试', []])
})

test('coming back from another screen reads the addresses anew and takes the first one', async () => {
  const screen = await openForm(1)
  screen.field('服务地址').click()
  await screen.settled()
  screen.all('.van-popup .van-cell')[1]!.click()
  // The popup takes a moment to close, so the field is read after it has gone.
  await vi.waitFor(() => expect(screen.all('.van-popup')).toEqual([]))
  expect(valueOf(screen, '服务地址')).toContain('南京西路')
  await goTo(screen, '/pages/mine/info/info')
  await screen.back()
  expect(valueOf(screen, '服务地址')).toContain('世纪大道')
})

// The text field is looked up again after each tap, since the new form may bring a new element.
test('every tap on a tab of the kinds starts an empty form', async () => {
  const screen = await openScreen('/design/zxd/customerCreateAll', { as: 'customer' })
  const demand = () => screen.all('textarea[placeholder]').at(-1) as HTMLTextAreaElement
  await screen.fill('请描述您的需求', '要丢弃的')
  await screen.tap('服务与产品咨询单')
  expect(demand().value).toBe('')
  await screen.tap('维修咨询单')
  expect(screen.text()).toContain('维修类别')
})

test('a role that creates no inquiries sees no form', async () => {
  const screen = await openForm(1, 'region')
  expect(screen.all('.van-field, .van-button')).toEqual([])
})
