/*
 * A purchase order is written by the project group, approved by two roles, accepted and sent by
 * the supplier, received, and confirmed by supplier and group. The steps share one helper that
 * works on the first row, so the order has to remain the newest in each list.
 */
import { expect, test } from 'vitest'
import { agree, openPhone, startBrowser } from './browser'

startBrowser()

test('a purchase order goes from the project group to the supplier, the receiver and back', async () => {
  const orders = '/design/caigoudan/caigoudan2'
  const project = await openPhone(orders, 'project')
  await project.tap('新增')
  await project.pick('项目', '总部三层改造')
  await project.tap('清单')
  await project.page.getByText('会议室预约屏').last().tap()
  await project.page.goBack()
  await project.tap('选择')
  for (const field of ['送货方式', '送货时间', '收货人类型', '结算方式']) await project.pick(field)
  await project.page.locator('.receiver').getByRole('button').tap()
  await project.tap('选择')
  await project.tap('提交')
  await project.see('新增成功')

  /** Takes a step of the newest order, which stands first. */
  async function take({ page, tap, see }: typeof project, step: string, fillIn?: () => Promise<unknown>) {
    await page.locator('.row:visible').first().getByRole('button', { name: step, exact: true }).tap()
    // Runs between opening the step and submitting it, for the steps that need files or entries.
    await fillIn?.()
    await tap('提交')
    // The message repeats the first two characters of the step: 提交审核 ends in 提交成功, 收货 in 收货成功.
    await see(`${step.slice(0, 2)}成功`)
  }
  await take(project, '提交审核')
  for (const approver of ['region', 'deputy_manager']) await agree(approver, '总部三层改造采购单')

  const supplier = await openPhone(orders, 'supplier_max')
  await take(supplier, '接单')
  await take(supplier, '发货', async () => {
    await supplier.attachAll()
    await supplier.fill('请输入', '80')
  })

  const receiver = await openPhone(orders, 'service')
  await take(receiver, '收货', async () => {
    await receiver.attachAll()
    await receiver.tap('合格')
  })

  // This list was loaded before the goods were received; the confirmation is offered after a fresh
  // start.
  await supplier.page.reload()
  await take(supplier, '确认', supplier.attachAll)
  await project.page.reload()
  await take(project, '确认')
  await project.page.locator('.row:visible').first().getByText('完成', { exact: true }).waitFor()
  for (const { problems } of [project, supplier, receiver]) expect(problems).toEqual([])
})
