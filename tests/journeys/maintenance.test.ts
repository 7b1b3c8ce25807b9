/*
 * Maintenance of one order is offered to a company and a worker, both accept and quote, and the
 * worker's quote is approved. The worker and the customer then agree on a visit, carry it out and
 * accept it, and the amount appears among the payments. The first half follows the order by its
 * number, the visit by the name of the repair.
 */
import { expect, test } from 'vitest'
import { agree, openPhone, startBrowser } from './browser'

startBrowser()

const order = 'WB202612461'
const repaired = '洗手台维修'
/**
 * Each key is the kind to pick in the form, each value the party to choose from the list for that
 * kind.
 */
const chosen = { 服务商: '上海安达机电工程有限公司', 师傅: '马师傅' }

test('maintenance goes to two parties, who quote for it; a worker visits the customer and can be paid', async () => {
  const project = await openPhone('/design/bid/bidorder/indexDispatchWb', 'project')
  await project.tap('新增')
  await project.pick('维保订单编号:')
  for (const [kind, party] of Object.entries(chosen)) {
    await project.pick('下游类型:', kind)
    await project.tap('新增')
    await project.tapIn(party, '选择')
  }
  await project.tap('确 定')
  await project.tap('确定')
  await project.see('新增成功')

  const parties = [
    await openPhone('/design/bid/bidordersub/indexDispatchWb', 'service'),
    await openPhone('/design/bid/bidordersub/indexDispatchWb', 'common_worker'),
  ]
  for (const { tap, tapIn, see } of parties) {
    await tap('待接单')
    await tapIn(order, '接单')
    await tap('整体验收')
    await tap('确 定')
    await tap('确定')
    await see('已接单')
  }

  await project.tap('已派单')
  await project.tapIn(order, '确定')
  for (const party of Object.values(chosen)) await project.page.getByRole('checkbox', { name: party }).tap()
  await project.tap('确 定')
  await project.see('确定成功')

  for (const { tap, tapIn, fill, attach, see } of parties) {
    await tap('已确认')
    await tapIn(order, '报价')
    await fill('请输入价格', '480')
    await attach('添加文件')
    // The file name appears before the quote is submitted, so the attachment is part of it.
    await see('contract.pdf')
    await tap('提 交')
    await tap('确定')
    await see('报价成功')
  }

  await project.tap('已确认')
  await project.tapIn(order, '报价')
  for (const party of Object.values(chosen)) {
    await project.tapIn(party, '提交审核')
    await project.tap('确 定')
    await project.see('提交成功')
  }
  // Both quotes were handed in, but just the worker's is agreed to here, one approver after the
  // other. The payment looked for at the end depends on it.
  for (const approver of ['area', 'region', 'deputy_manager'])
    await agree(approver, `维保报价：${chosen.师傅}`)

  const worker = await openPhone('/design/xianchang/spotorderworker_wb', 'common_worker')
  // Checking in on site further down asks for the position. Without the permission and a set
  // place, the browser has none to give.
  await worker.page.context().grantPermissions(['geolocation'])
  await worker.page.context().setGeolocation({ latitude: 31.23, longitude: 121.5 })
  await worker.tapIn(repaired, '预约时间')
  await worker.page.getByPlaceholder('请选择时间').tap()
  await worker.tap('下一步')
  await worker.tap('确认')
  await worker.tap('立即提交')
  await worker.see('修改成功')

  const customer = await openPhone('/design/xianchang/spotorder3_wb', 'customer')
  await customer.tapIn(repaired, '预约管理')
  await customer.tapIn('预约上门时间', '确认')
  await customer.tap('确定')
  await customer.see('确认成功')

  // The worker's list dates from before the customer confirmed the time; the reload brings the
  // step that this allowed.
  await worker.page.reload()
  await worker.tapIn(repaired, '上门打卡')
  await worker.tap('确定')
  await worker.tap('施工中')
  await worker.tapIn(repaired, '验收')
  await worker.attachAll()
  await worker.tap('立即提交')
  await worker.see('修改成功')

  await customer.tap('施工中')
  await customer.tapIn('待验收', '确认')
  await customer.tap('确定')
  await customer.tap('已完工')
  await customer.see(repaired)

  await project.page.evaluate(() => (location.hash = '/design/contract/yuejiesubtraction/index'))
  // The amount is the 480 entered as the price in the worker's quote, now with two decimals.
  await project.page.locator('.row:visible').filter({ hasText: chosen.师傅 }).getByText('480.00').waitFor()
  for (const { problems } of [project, ...parties, worker, customer]) expect(problems).toEqual([])
})
