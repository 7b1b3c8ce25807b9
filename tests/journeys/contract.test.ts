/*
 * Takes a contract from its draft through two approvals to both signed files, and then applies for
 * the first instalment. Project, supplier and finance each have a phone and meet only through the
 * server's data, so the steps cannot change places.
 */
import { expect, test } from 'vitest'
import { agree, openPhone, startBrowser } from './browser'

startBrowser()

const order = '智能会议室'
const instalment = '预付'

test('a supplier’s contract is drawn up, agreed to and signed, and its first instalment applied for', async () => {
  const project = await openPhone('/design/contract/ctxyxmzSign/index', 'project')
  await project.tapIn(order, '新增合同')
  for (const date of ['交货时间', '安装时间', '合同订立时间']) await project.pick(date)
  await project.tap('新增付款方式')
  const fields = project.page.locator(':is(input, textarea):visible:not([readonly])')
  // Fills what is still empty with 1000, a value that text and number fields both take. The fields
  // of the instalment come last in the form, so they are then reached by counting from the end.
  for (const field of await fields.all()) if (!(await field.inputValue())) await field.fill('1000')
  await fields.nth(-5).fill(instalment)
  // It brings the whole sum.
  await fields.nth(-3).fill('')
  await fields.nth(-2).fill('100')
  // It ends the field, and stores no contract.
  await fields.nth(-2).press('Enter')
  await project.tap('确 定')
  await project.see('新增合同成功')
  await project.tapIn(order, '提交审核')
  await project.tap('确 定')
  await project.see('提交成功')
  for (const approver of ['region', 'deputy_manager']) await agree(approver, `${order}下游合同`)

  const supplier = await openPhone('/design/contract/ctxyfgSign/index', 'supplier_max')
  await supplier.tapIn(order, '下游合同')
  await supplier.attach('浏览文件')
  // The upload is over when its dialog closes; only then does finance add its file.
  await supplier.page.getByText('上传文件').waitFor({ state: 'hidden' })
  const finance = await openPhone('/design/contract/ctxyhySign/index', 'finance_affairs')
  await finance.tapIn(order, '公司合同')
  await finance.attach('浏览文件')
  await finance.page.getByText('上传文件').waitFor({ state: 'hidden' })

  await supplier.page.evaluate(() => (location.hash = '/design/contract/ctxyorderaccounthetong/index'))
  await supplier.tapIn(order, '账单明细')
  await supplier.tapIn(instalment, '申请')
  await supplier.tap('确定')
  await supplier.see('审核中')
  for (const { problems } of [project, supplier, finance]) expect(problems).toEqual([])
})
