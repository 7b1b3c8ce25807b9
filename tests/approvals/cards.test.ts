/*
 * Checks how the approval page shows and decides records of different types. openCard opens one
 * list entry but replaces its detail with a record made up by the test, and the table compares the
 * texts that must and must not appear. The last test leaves the replies untouched and takes listed
 * records through a whole decision and back to the list.
 */
import { expect, test, vi } from 'vitest'
import { openScreen } from '../openScreen'

/** Opens an approval whose record was handed in like this. */
async function openCard(type: number, record: object, itemStatus = '0') {
  // The record travels as JSON text inside attach. The item, approval and main ids are 5, 77 and
  // 9, so a request that carries the wrong one is noticed.
  const approval = { itemId: 5, approvalId: 77, mainId: 9, type, itemStatus, attach: JSON.stringify(record) }
  const answers: Record<string, object> = {
    getApprovalDetail: { data: approval },
    'roletips/list': { rows: [{ tipsValue: '先核对金额' }, { tipsValue: '第二条' }] },
    getApproveUserList: { data: [] },
    '/opform/approval': {},
  }
  const screen = await openScreen('/design/zxd/shenpi?role=region', {
    as: 'region',
    answer({ url }) {
      const part = Object.keys(answers).find((one) => url.includes(one))
      if (part) return Response.json({ code: 200, ...answers[part] })
    },
  })
  // Only the way in: the detail reply decides which card is drawn, whatever this list entry is.
  await screen.tap('苏州启明科技账期申请')
  await vi.waitFor(() => expect(screen.title()).toBe('审批详情'))
  return screen
}

const time = { projectTeamLatestPayTime: '2026-12-30 18:00:00' }
const laterTime = { projectTeamLatestPayTimeApply: '2027-01-05 18:00:00' }
/**
 * supplierId comes as a number and as text. With '1' chosen, both 1 and '1' have to match, giving
 * 甲公司 10.5 and 甲公司 8, while 2 stays hidden.
 */
const quotes = [
  { supplierId: 1, companyName: '甲公司', price: 10.5 },
  { supplierId: 2, companyName: '乙公司', price: 12 },
  { supplierId: '1', companyName: '甲公司', price: 8 },
]

// Some rows worked out: the ids '1,2,3' count as 3 orders, and 500.3 - 100.1 leaves 400.2 to
// settle. A penalty with status 2, as text or number, shows a pair of prices only if the new one
// is not 0: 200 and 80 appear as before and after, 200 and 0 as a plain 200. In the cancelled case
// neither new value is shown, though the record holds both.
test.each<[what: string, type: number, record: object, shown: string[], hidden: string[]]>([
  [
    'a purchase from the chosen supplier, not ordered yet',
    10,
    { supplierId: '1', cgData: JSON.stringify({ buyOrderSupplierListAll: quotes }) },
    ['甲公司 10.5 甲公司 8'],
    ['乙公司', '采购单编号：', '物料编码'],
  ],
  [
    'a monthly statement with three orders',
    17,
    { type: 1, ctXyOrderYuejieIds: '1,2,3', settleMoney: 500.3, jxjeMoneyApply: 100.1 },
    ['类型： 服务商', '订单数量： 3 订单金额： 500.30 减项金额： 100.1 结算金额： 400.2', '暂无更多数据'],
    ['提示:', '附件：'],
  ],
  [
    'a contract over goods',
    23,
    { ctXySignContract: { type: 2, paymentMethod: '[]' }, signContractUrl: 'https://files.example/a/c1.pdf' },
    ['交货地点：', '产品质量保质期：', '累计付款比例 暂无更多数据', '合同： c1.pdf'],
    ['安装时间：', '工程名称：', '维修主管：', '甲方邮政编码：', '乙方邮政编码：'],
  ],
  [
    'a contract over work',
    23,
    { ctXySignContract: { type: '3' } },
    ['工期总天数：', '维修主管：', '甲方邮政编码：', '乙方邮政编码：'],
    ['交货地点：', '产品质量保质期：', '付款分期', '合同： '],
  ],
  [
    'a contract for what the mall sells, by its days',
    21,
    { signingTime: '2026-12-20 00:00:00', plannedEntryTime: '2027-01-04' },
    ['签订日期： 2026-12-20 签订城市：', '计划进场时间： 2027-01-04 计划完工时间：'],
    [],
  ],
  [
    'a penalty that is to be lower and paid later',
    26,
    { ...time, ...laterTime, status: '2', breakContractPrice: 200, breakContractPriceApply: 80 },
    [
      '更改前违约金额： 200 更改后违约金额： 80',
      '更改前最晚支付时间： 2026-12-30 18:00:00 更改后最晚支付时间： 2027-01-05 18:00:00',
    ],
    [],
  ],
  [
    'a penalty that is to be paid later',
    26,
    { ...time, ...laterTime, status: 2, breakContractPrice: 200, breakContractPriceApply: 0 },
    [' 违约金额： 200 更改前最晚支付时间：'],
    ['更改后违约金额'],
  ],
  [
    'a penalty that is to be cancelled',
    27,
    { ...time, ...laterTime, status: '6', breakContractPrice: 200, breakContractPriceApply: 80 },
    [' 违约金额： 200 最晚支付时间： 2026-12-30 18:00:00'],
    ['更改'],
  ],
])('%s', async (_, type, record, shown, hidden) => {
  const screen = await openCard(type, record)
  // A text that spans several labels fixes their order too. The space before 违约金额 matters, as
  // 更改前违约金额 contains the same words.
  for (const part of shown) expect(screen.text()).toContain(part)
  for (const part of hidden) expect(screen.text()).not.toContain(part)
})

test.each([11, 12, 16])('type %i: the advice stays when the record is decided', async (type) => {
  // With itemStatus '1' the buttons go, while the first of the two tips remains.
  const screen = await openCard(type, {}, '1')
  expect(screen.text()).toContain('提示:先核对金额')
  expect(screen.text()).not.toContain('第二条')
  expect(screen.all('footer .van-button')).toEqual([])
})

test('a confirmation sheet is decided as a whole, without earlier submissions or a next approver', async () => {
  const made = { serviceType: 2, productBrandName: '定制柜', payPrice: 5, productBrandDetailModel: 'X1' }
  const chosen = { productBrandName: '安视', productBrandDetailModel: 'A1', productBrandDetailColor: '99' }
  const sheet = { opOrderSubDetailList: [{ ...made, materialList: [{ materialName: '板材' }] }, chosen] }
  const screen = await openCard(3, { serviceForm: sheet })
  expect(screen.text()).toContain('定制柜 金额：5.00元 材料明细')
  expect(screen.text()).toContain('安视 A1 单价：')
  expect(screen.text()).not.toContain('所属部门：')

  await screen.tap('同意')
  await screen.tap('提交')
  await screen.tap('确定')
  await vi.waitFor(() => expect(screen.title()).toBe('我的审批'))
  const called = screen.requests.map(({ url }) => url)
  expect(called.filter((url) => /approval\/list|getApproveUserList/.test(url))).toEqual([])
  // This type is decided by PUT with the approvalId, 77, not the itemId, 5; remark is null because
  // nothing was typed.
  expect(screen.requests.find(({ url }) => url.endsWith('/opform/approval'))).toMatchObject({
    method: 'PUT',
    body: { approvalId: 77, status: '1', remark: null },
  })
})

test.each([
  ['同意', 'region', '智能会议室采购单'],
  ['同意', 'region', '月结账单'],
  ['同意', 'region', '合同账单'],
  ['同意', 'area', '运维订单'],
  ['同意', 'area', '大堂改造结算'],
  ['同意', 'area', '月结单YJ202612471'],
  ['同意', 'region', '产品采购合同'],
  ['拒绝', 'region', '产品采购订单'],
  ['同意', 'region', '下游合同'],
  ['同意', 'region', '设计账单'],
  ['同意', 'area', '违约账单'],
  ['拒绝', 'area', '违约账单'],
])('%s by %s: %s', async (decision, as, name) => {
  const screen = await openScreen(`/design/zxd/shenpi?role=${as}`, { as })
  await screen.fill('请输入审批名称', name)
  await screen.tap('搜索')
  screen
    .all('.row-link')
    .find((row) => row.textContent?.includes(name))!
    .click()
  await vi.waitFor(() => expect(screen.title()).toBe('审批详情'))
  await screen.tap(decision)
  // Agreeing takes a next approver and a confirmation; refusing takes a reason and is sent without
  // a confirmation.
  if (decision === '同意') {
    await screen.tap('审批人')
    await screen.tap('确认')
    await screen.tap('提交')
    await screen.tap('确定')
  } else {
    await screen.fill('请输入拒绝原因', '金额不符')
    await screen.tap('提交')
  }
  await vi.waitFor(() => expect(screen.title()).toBe('我的审批'))
  expect(screen.text()).toContain(`已${decision}`)
})
