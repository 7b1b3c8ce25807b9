/*
 * Refunds are examined by the project group, confirmed by the customer and decided by the region.
 * The screen tests fill in the examination forms and compare the PUT bodies that leave them,
 * including attempts the form must hold back. The server tests then run the same decisions as
 * direct calls and check the order of roles, the amounts and the penalty bill that follows.
 */
import { expect, test } from 'vitest'
import { openScreen, type Screen } from '../openScreen'
import { startServer } from '../server'

/**
 * Confirms and returns the bodies of all PUTs so far, not just of this attempt. The callers read
 * the first one, which is right because they expect an empty list from every attempt before it.
 */
const review = async (screen: Screen) => {
  await screen.tap('确 定')
  return screen.requests
    .filter(({ method }) => method === 'PUT')
    .map(({ body }) => body as Record<string, unknown>)
}

test('the project group says what the service costs, in full rows', async () => {
  const screen = await openScreen('/design/opsale/index', { as: 'project' })
  expect(screen.all('.row button').map(({ textContent }) => textContent!.trim())).toEqual(['审核'])
  await screen.tap('审核')
  await screen.fill('服务金额', '12.5')
  await screen.tap('新增')
  await screen.fill('费用科目', '拆除')
  await screen.fill('费用描述', '上门拆除')
  // The service amount is there, but the added fee row has no price yet, and one unfinished row
  // holds back the whole decision.
  expect(await review(screen)).toEqual([])
  expect(screen.text()).toContain('单价不能为空')
  await screen.fill('单价', '30')
  await screen.fill('数量', '2')
  await screen.fill('总价', '-60')
  expect(await review(screen)).toEqual([])
  expect(screen.text()).toContain('金额不能小于0')
  await screen.fill('总价', '60')
  const [sent] = await review(screen)
  expect(sent).toMatchObject({
    id: 1,
    projectIsAgree: '0',
    opSaleServiceDetailList: [{ servicePrice: 12.5 }],
  })
  // The rows travel as a JSON string inside the body and have to be parsed. The inputs '30', '2'
  // and '60' have become numbers, and the untouched remark is an empty string.
  expect(JSON.parse(sent!.serviceFeeDetails as string)).toEqual([
    { subject: '拆除', describes: '上门拆除', unitPrice: 30, num: 2, totalPrice: 60, remarks: '' },
  ])
  expect(screen.url()).toBe('/design/opsale/index')
  expect(screen.all('.row button')).toEqual([])
})

test('a refund is decided only once the services that come off it are known', async () => {
  let isDown = true
  const screen = await openScreen('/design/opsale/examine1?id=1', {
    as: 'project',
    // The answer has code 200 but no data, and the page must treat that as a failure too.
    answer: ({ url }) =>
      isDown && url.startsWith('/opproduct/opsaleservicedetail/') ? Response.json({ code: 200 }) : undefined,
  })
  expect(() => screen.find('确 定')).toThrow()
  isDown = false
  await screen.tap('加载失败，点击重试')
  expect(screen.text()).toContain('服务金额')
  expect(screen.find('确 定')).toBeTruthy()
})

test('a refusal needs its reason, and a proof that is taken away is gone from the refund too', async () => {
  const stored = {
    managerIsAgree: '1',
    managerRejectReason: '已拆封',
    managerRejectPic01: '/a.png',
    managerRejectPic02: '/b.png',
  }
  // Supplies a complete refund, over which the earlier refusal is laid, so that the form opens
  // with a reason and two pictures.
  const { data } = await startServer()('region', 'GET /opproduct/opsale/3')
  const screen = await openScreen('/design/opsale/examine2?id=3', {
    as: 'region',
    answer: ({ url }) =>
      url === '/opproduct/opsale/3' ? Response.json({ code: 200, data: { ...data, ...stored } }) : undefined,
  })
  await screen.tap('删除 a.png')
  await screen.fill('大区经理拒绝理由', '')
  expect(await review(screen)).toEqual([])
  await screen.fill('大区经理拒绝理由', '配件不全')
  const [sent] = await review(screen)
  // With a.png removed, b.png moves up to the first field. The second is sent as an empty string
  // and not left out, so that it replaces the stored path.
  expect(sent).toMatchObject({
    managerIsAgree: '1',
    managerRejectReason: '配件不全',
    managerRejectPic01: '/b.png',
    managerRejectPic02: '',
  })
})

test('a refund goes from the group over the customer to the region, and what it does not cover is billed', async () => {
  const call = startServer()
  const sale = async () => (await call('customer', 'GET /opproduct/opsale/1')).data
  const group = { id: 1, projectIsAgree: '0', opSaleServiceDetailList: [{ servicePrice: 400 }] }
  await expect(call('region', 'PUT /opproduct/opsale', group)).rejects.toThrow('不能审核')
  await call('project', 'PUT /opproduct/opsale', group)
  // The deductions are 16.45 + 400 = 416.45 and nothing is paid out. The bill at the end is for
  // 87.45, which leaves 329 covered by the refund.
  const amounts = { breakContractPrice: 16.45, servicePrice: 400, actualRefundPrice: 0 }
  expect(await sale()).toMatchObject({ status: '2', ...amounts })

  await expect(call('project', 'PUT /app/editOpSale', { id: 1 })).rejects.toThrow('不能确认')
  await call('customer', 'PUT /app/editOpSale', { id: 1 })
  await call('region', 'PUT /opproduct/opsale', { id: 1, managerIsAgree: '0' })
  expect(await sale()).toMatchObject({ status: '4', displayBoolean: false })
  const { rows } = await call('project', 'GET /opproduct/oporderpenaltybill/list')
  expect(rows[0]).toMatchObject({ orderId: 2014, status: '1', breakContractPrice: 87.45 })
})

test('a refund that is refused needs its reason, and is over', async () => {
  const call = startServer()
  const review = (decision: object) => call('project', 'PUT /opproduct/opsale', { id: 1, ...decision })
  await expect(review({ projectIsAgree: '1' })).rejects.toThrow('请填写拒绝理由')
  await review({ projectIsAgree: '1', projectRejectReason: '已拆封' })
  expect((await call('customer', 'GET /opproduct/opsale/1')).data).toMatchObject({
    projectRejectReason: '已拆封',
    actualRefundPrice: 0,
    displayBoolean: false,
  })
  // The attempt without a reason left the refund open, but the refusal has closed it, so a later
  // agreement is turned away.
  await expect(review({ projectIsAgree: '0' })).rejects.toThrow('不能审核')
})
