/*
 * Sends forms whose answer gets lost, delayed or replaced by a 502, and checks that nothing is
 * booked twice unless the user asks for it. The table of forms tells how each is opened, filled
 * and sent, and by which text the question before a second sending names the record found; one
 * test runs through all of them, and later ones borrow single entries. Their common pattern is to
 * fill, send, disturb the answer, perhaps restart the client, fill and send again, and then count
 * the requests with sentTo.
 */
import { expect, test, vi } from 'vitest'
import { openScreen, type Screen } from '../openScreen'

async function chooseParty(screen: Screen) {
  await screen.choose('下游类型:', '师傅')
  const block = screen.all('.record-block').find((one) => one.querySelector('h2')?.textContent === '下游')!
  // The :scope > keeps to the button that is a direct child of the block, and passes over buttons
  // nested deeper in it.
  block.querySelector<HTMLElement>(':scope > .van-button')!.click()
  await screen.settled()
  await screen.tap('选择')
}

/**
 * The goods to buy; they travel as JSON in the address of the purchase screen, which is why that
 * form has nothing to fill in.
 */
const camera = { productId: 4, productBrandId: 41, productBrandDetailId: 411, num: 2, color: '2' }

interface Form {
  /** What sends it. */
  call: string
  url: string
  as: string
  /**
   * Enters everything but sends nothing. It runs again after a restart and has to enter the same
   * values, since the second sending is meant to be recognised as a repetition of the first.
   */
  fill: (screen: Screen) => Promise<unknown>
  /**
   * The texts to tap one after the other until the request goes out; a form with a confirmation or
   * a choice in between needs two.
   */
  send: string[]
  /**
   * What the question must show when the record of the lost sending turns up. A pattern is used
   * where the number of the record is not known beforehand.
   */
  found: string | RegExp
}

const forms: Record<string, Form> = {
  'a receipt': {
    call: '/contract/ctorderaccount',
    url: '/design/contract/ctorderaccount/ctform3?id=40806',
    as: 'finance_affairs',
    async fill(screen) {
      await screen.attach('添加文件', 'receipt.png')
      await screen.fill('收款金额', '5000')
    },
    send: ['确 定'],
    found: '一笔5000元的付款',
  },
  'a payment': {
    call: '/design/designorderaccount',
    url: '/design/designorderaccount/ctform2?id=634',
    as: 'finance_affairs',
    async fill(screen) {
      await screen.attach('添加文件', 'voucher.png')
      await screen.fill('付款金额', '300')
    },
    send: ['确 定'],
    found: '一笔300元的付款',
  },
  'an order of the mall': {
    call: '/app/addOrder',
    url: `/design/product/buy?data=${encodeURIComponent(JSON.stringify(camera))}`,
    as: 'customer',
    fill: async () => {},
    send: ['立即支付', '新订单'],
    found: /订单DD\w+/,
  },
  'a refund': {
    call: '/app/addOpSale',
    url: '/design/product/backOrderDetail?id=20041',
    as: 'customer',
    async fill(screen) {
      await screen.fill('请填写备注', '买多了')
      await screen.attach('添加文件', 'proof.png')
      await screen.tap('退款 手提式干粉灭火器')
      screen.all('.van-stepper__plus')[0]!.click()
      await screen.settled()
    },
    send: ['批量申请退款'],
    found: /售后申请SH\d+/,
  },
  'an order for drawings': {
    call: '/design/app/order/addBusDesignOrder',
    url: '/design/createOrder/createOrder',
    as: 'project',
    async fill(screen) {
      await screen.fill('请输入设计项目名称', '休息区')
      await screen.fill('请输入设计项目地址', '世纪大道100号')
      await screen.fill('主要施工内容:', '换灯')
      await screen.fill('现场主要数据:', '120 平方米')
    },
    send: ['下单'],
    found: /设计单SJ\d+/,
  },
  'a purchase order': {
    call: '/bid/buyorder',
    url: '/design/caigoudan/caigoudan2',
    as: 'project',
    async fill(screen) {
      await screen.tap('新增')
      await screen.choose('项目', '总部三层改造')
      await screen.tap('清单')
      screen.all('.lines-popup li')[0]!.click()
      await screen.settled()
      await screen.tap('选择')
      await screen.choose('送货方式', '闪送')
      await screen.choose('送货时间')
      await screen.choose('收货人类型', '项目组')
      await screen.choose('结算方式', '合同支付')
      screen.all('.receiver button')[0]!.click()
      await screen.settled()
    },
    send: ['提交'],
    found: /采购单\w+/,
  },
  'an inquiry': {
    call: '/business/service/addone',
    url: '/design/zxd/addform?type=1&role=customer',
    as: 'customer',
    async fill(screen) {
      await screen.choose('期望探勘时间')
      await screen.choose('期望服务开始时间')
      await screen.fill('请描述您的需求', '更换走廊灯具')
    },
    send: ['立即创建'],
    found: /咨询单\w+/,
  },
  'a request for maintenance': {
    call: '/opproduct/ordermaintenance',
    url: '/design/oporder/detailsWb?id=2007',
    as: 'customer',
    async fill(screen) {
      screen.all('[role=checkbox]')[0]!.click()
      await screen.fill('请输入内容', '响声很大')
    },
    send: ['维保'],
    found: /维保单WB\d+/,
  },
  'a request for a repair': {
    call: '/bus/order/addOrder',
    url: '/pages/order/applyInfo/applyInfo',
    as: 'customer',
    async fill(screen) {
      await screen.tap('电气维修')
      for (const step of ['上门时间', '下一步', '确认']) await screen.tap(step)
      await screen.fill('请描述您的需求', '插座没电')
      // The screen has an upload button for each of the two kinds of file: place 0 takes a.png,
      // place 1 takes b.mp4.
      for (const [place, name] of ['a.png', 'b.mp4'].entries()) {
        screen.all('[aria-label=添加文件]')[place]!.click()
        await screen.pick(name)
      }
    },
    send: ['提交申请'],
    found: '需求相同的询价单',
  },
  maintenance: {
    call: '/bid/bidorder/dispatch',
    url: '/design/bid/bidorder/wbform2',
    as: 'project',
    async fill(screen) {
      await screen.choose('维保订单编号:')
      await screen.choose('下游类型:', '师傅')
      await screen.tap('新增')
      await screen.tap('选择')
    },
    send: ['确 定', '确定'],
    found: '的派单',
  },
  'work for a party': {
    call: '/bid/bidorder/dispatch',
    url: '/design/bid/bidorder/bidformAdd',
    as: 'project',
    async fill(screen) {
      await screen.choose('项目:', '泵房改造')
      await screen.tap('清单')
      screen.all('.lines-popup li')[0]!.click()
      await screen.settled()
      await screen.back()
      const add = screen.all('.upload-file button')
      add.at(-1)!.click()
      await screen.pick('schedule.pdf')
      // The name appears only some time after the file was picked, so the form is not filled
      // further before it is there.
      await vi.waitFor(() => expect(screen.text()).toContain('schedule.pdf'))
      await chooseParty(screen)
      await screen.tap('机电安装')
      for (const node of ['进场交底', '竣工验收', '机电安装']) await screen.choose(node)
    },
    send: ['确 定', '确定'],
    found: '泵房改造的派单',
  },
}

test.each(Object.entries(forms))(
  '%s whose answer was lost goes out again on demand only, also from a client that was started anew',
  async (_, form) => {
    // The request on its way is already counted when loses is asked, so the value 1 there means
    // the first sending; the second one gets its answer.
    const sendings = () => screen.sentTo(form.call).length
    const screen = await openScreen(form.url, {
      as: form.as,
      loses: ({ method, url }) => method !== 'GET' && url === form.call && sendings() === 1,
    })
    const send = async () => {
      // Some forms take a tap a second.
      await screen.pass(1000)
      for (const button of form.send) await screen.tap(button)
    }
    // Answers the question by the place of its button: 0 declines, after which the count stays at
    // 1, and 1 sends again, after which it is 2.
    const answer = async (position: number) => {
      screen.all('.shade button')[position]!.click()
      await screen.settled()
    }

    await form.fill(screen)
    await send()
    expect(screen.message()).toContain('无法连接网络')
    // The new start drops what the client held in memory, so the open sending can be known
    // afterwards only from what was stored or what the server lists.
    await screen.restart(form.url)
    await form.fill(screen)
    await send()
    expect(screen.text()).toMatch(form.found)
    await answer(0)
    expect(sendings()).toBe(1)

    // Declining does not settle the matter: the same tap leads to the question once more, and only
    // the other button sends.
    await send()
    await answer(1)
    expect(sendings()).toBe(2)
  },
)

test('a payment whose screen was left before the answer came is not booked again unasked', async () => {
  const { call, fill } = forms['a payment']!
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const screen = await openScreen('/design/designorderaccount/index', {
    as: 'finance_affairs',
    // Every PUT waits until arrive() is called and then gets the usual answer, since void makes
    // the result undefined.
    answer: async ({ method }) => void (method === 'PUT' && (await arriving)),
  })
  const pay = async () => {
    await screen.tapIn('SZ202612634', '上传付款凭证')
    await fill(screen)
    await screen.tap('确 定')
  }
  await pay()
  await screen.back()
  // The first payment is still under way here. The second attempt therefore cannot be told that
  // the record exists, only that it may still be in the works.
  await pay()
  expect(screen.text()).toContain('可能仍在处理中')
  await screen.tap('取消')
  arrive()
  await screen.settled()
  // The form is still filled from the second attempt, so one tap is enough. By now the server has
  // the payment, and the question can name it.
  await screen.tap('确 定')
  expect(screen.text()).toContain('系统中已有一笔300元的付款')
  expect(screen.sentTo(call)).toHaveLength(1)

  // Now the user knows of it, and means another one.
  await screen.tap('取消')
  await screen.back()
  // The same values go out without a question this time, because the user has seen the former
  // payment and declined to repeat it in the meantime.
  await pay()
  expect(screen.message()).toBe('上传成功')
})

test('what has not arrived is sent again without a question', async () => {
  let isDown = true
  const screen = await openScreen(forms['a receipt']!.url, {
    as: 'finance_affairs',
    answer({ method }) {
      // Here the 502 stands for a request that never took effect: no payment is added, so the
      // look-up before the second sending finds none and has nothing to ask.
      if (method === 'PUT' && isDown) return new Response('<html>', { status: 502 })
    },
  })
  await forms['a receipt']!.fill(screen)
  await screen.tap('确 定')
  isDown = false
  await screen.tap('确 定')
  expect(screen.message()).toBe('确认收款成功')
})

test('goods that may have joined an order already join it again on demand only', async () => {
  // The price tells whether the goods have joined the order: it is 100 before and 758 after, and
  // each reading of the orders gets the value of that moment.
  let payPrice = 100
  const screen = await openScreen(forms['an order of the mall']!.url, {
    as: 'customer',
    answer({ url }) {
      const orders = [{ id: 1, orderId: 1, subOrderCode: 'DD1-1', payPrice, orderSubDetailList: [{ id: 1 }] }]
      if (url === '/app/thereareorders') return Response.json({ code: 200, data: orders })
      if (url !== '/app/addOrderthereare') return
      // The order grows although the reply is a failure, as when the server did its work and the
      // answer broke on the way.
      payPrice = 758
      return new Response('<html>', { status: 502 })
    },
  })
  // The first 选择订单 sends the goods and meets the 502; the second finds the changed order and
  // brings up the question, so the count stays at 1.
  for (const button of ['立即支付', '变更订单', '选择订单', '选择订单']) await screen.tap(button)
  expect(screen.text()).toContain('系统中已有订单DD1-1')
  expect(screen.sentTo('/app/addOrderthereare')).toHaveLength(1)
})

test('no order is named as the one just sent where it is not known which were there before', async () => {
  let isDown = true
  const screen = await openScreen(forms['an order of the mall']!.url, {
    as: 'customer',
    answer({ url }) {
      // The pattern covers both the reading of the orders and the sending, so the client has no
      // earlier list to compare with when it looks for a new order later.
      if (isDown && /thereareorders|addOrder/.test(url)) return new Response('<html>', { status: 502 })
    },
  })
  await screen.tap('立即支付')
  isDown = false
  await screen.tap('立即支付')
  expect(screen.text()).toMatch(/无法确认.*的提交是否成功/)
  expect(screen.text()).not.toMatch(/订单DD/)
  await screen.tap('再次提交')
  expect(screen.title()).toBe('产品服务确认单')
})

test('a list that cannot be read keeps no record from going out, also not in doubt', async () => {
  const { url, call, fill, send } = forms['an inquiry']!
  const screen = await openScreen(url, {
    as: 'customer',
    // The address of the sending, /business/service/addone, begins with the same prefix, so the
    // method has to tell it from the readings that fail.
    answer: ({ method, url }) =>
      method === 'GET' && url.startsWith('/business/service/')
        ? new Response('<html>', { status: 502 })
        : undefined,
    loses: (request) => request.url === call && screen.sentTo(call).length === 1,
  })
  await fill(screen)
  await screen.tap(send[0]!)
  // No earlier sending is in doubt yet, so the unreadable list holds nothing up; only the second
  // attempt below leads to a question.
  expect(screen.sentTo(call)).toHaveLength(1)
  await screen.pass(1000)
  await screen.tap(send[0]!)
  expect(screen.text()).toMatch(/无法确认.*的提交是否成功/)
  await screen.tap('再次提交')
  expect([screen.sentTo(call).length, screen.message()]).toEqual([2, '订单创建成功'])
})

/**
 * Leaves by the tab screen that has the sign-out button and confirms. Whatever the client still
 * has under way goes on meanwhile.
 */
async function signOut(screen: Screen) {
  const { $tab } = await import('@/utils/tab')
  await $tab.switchTab('/pages/mine/index')
  await screen.settled()
  for (const button of ['退出登录', '确定']) await screen.tap(button)
}

test('an open sending waits for its user to sign in again, and nobody else is asked about it', async () => {
  const { url, call, fill } = forms['a payment']!
  const screen = await openScreen(url, { as: 'finance_affairs', loses: ({ method }) => method === 'PUT' })
  async function pay() {
    await fill(screen)
    await screen.tap('确 定')
  }
  async function payAs(account: string) {
    await signOut(screen)
    await screen.restart(url, account)
    await pay()
  }
  await pay()
  // The deputy enters the same payment and sends it without being asked, which makes two requests.
  // Back in the first account the question appears, and the count stays at 2.
  await payAs('deputy_manager')
  expect(screen.sentTo(call)).toHaveLength(2)
  await payAs('finance_affairs')
  expect(screen.text()).toContain('系统中已有一笔300元的付款')
  expect(screen.sentTo(call)).toHaveLength(2)
})

test('a payment goes out only once the server has said whose login it is', async () => {
  // While isDown is set the client cannot learn who is signed in, and a sending must then stop
  // before the PUT. The later login hands out a different token, so an identity learned earlier
  // may not be reused.
  const { url, call, fill } = forms['a payment']!
  let isDown = true
  const screen = await openScreen(url, {
    as: 'finance_affairs',
    answer({ url: asked }) {
      if (asked === '/getInfo' && isDown) return new Response('<html>', { status: 502 })
      if (asked === '/login') return Response.json({ code: 200, token: 'of somebody else' })
    },
    loses: ({ method }) => method === 'PUT',
  })
  await fill(screen)
  await screen.tap('确 定')
  expect([screen.message(), screen.sentTo(call)]).toEqual(['系统接口502异常', []])

  isDown = false
  await screen.tap('确 定')
  await screen.restart(url)
  await fill(screen)
  await screen.tap('确 定')
  expect(screen.text()).toContain('系统中已有一笔300元的付款')
  await screen.tap('取消')

  // The former user has not signed out.
  isDown = true
  const { useUserStore } = await import('@/store/user')
  await useUserStore().userLogin({ username: 'deputy_manager', password: 'demo', code: '', uuid: '' })
  await screen.tap('确 定')
  // The count is still 1 from the sending before the restart: the tap under the new login added
  // none.
  expect([screen.message(), screen.sentTo(call).length]).toEqual(['系统接口502异常', 1])
})

test('the answer to an order leaves nothing on a phone whose user has signed out', async () => {
  let arrive = () => {}
  const arriving = new Promise<void>((resolve) => (arrive = resolve))
  const { url, call, send } = forms['an order of the mall']!
  const screen = await openScreen(url, {
    as: 'customer',
    async answer(request) {
      if (request.url !== call) return
      await arriving
      return Response.json({ code: 200, data: { customerContactsName: '林晓岚', msg: '下单成功' } })
    },
  })
  for (const button of send) await screen.tap(button)
  await signOut(screen)
  arrive()
  await screen.settled()
  // Gives a follow-up that runs a little after the answer the time to show itself; without this
  // the checks below could pass too early.
  await screen.pass(300)
  expect(screen.text()).not.toContain('下单成功')
  expect(localStorage.getItem('orderProductItem')).toBeNull()
})
