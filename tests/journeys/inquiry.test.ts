import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

const demand = '三楼会议室空调不制冷'

/** The button that reads so, after its icon, which the browser reads as a letter. */
const tap = (page: Page, text: string) =>
  page
    .getByRole('button', { name: new RegExp(`^[\\s\\uE000-\\uF8FF]*${text}$`) })
    .filter({ visible: true })
    .last()
    .tap()

async function pickDay(page: Page, label: string) {
  await page.getByText(label, { exact: true }).tap()
  await tap(page, '确认')
  await page.locator('.van-picker:visible').waitFor({ state: 'hidden' })
}

/** Opens the inquiry from the first tab that holds it. */
async function openInquiry(page: Page, tab: string) {
  await page.getByRole('tab', { name: '维修咨询单' }).tap()
  await page.getByRole('tab', { name: tab }).last().tap()
  await page.getByText(demand).tap()
  await page.getByText('基本信息').waitFor()
}

test('an inquiry finds its way from the customer to an approved quote', async () => {
  const customer = await openPhone('/design/zxd/addform?type=4&role=customer', 'customer')
  await pickDay(customer.page, '期望探勘时间')
  await pickDay(customer.page, '期望服务开始时间')
  await customer.page.getByPlaceholder('请描述您的需求').fill(demand)
  await tap(customer.page, '立即创建')
  await customer.page.getByText('订单创建成功').waitFor()

  const service = await openPhone('/design/zxd/kfIndexAll', 'customer_service')
  await openInquiry(service.page, '待接待')
  await tap(service.page, '分配订单')
  await service.page.getByPlaceholder('请输入订单名称').fill('会议室空调维修')
  await tap(service.page, '提交')
  await service.page.getByText('订单分配成功').waitFor()

  const region = await openPhone('/design/zxd/regionIndexAll?role=region', 'region')
  await openInquiry(region.page, '待接待')
  await tap(region.page, '分配订单')
  await tap(region.page, '提交')
  await region.page.getByText('订单分配成功').waitFor()

  const project = await openPhone('/design/zxd/directorIndexAll', 'project')
  await openInquiry(project.page, '待接待')
  await tap(project.page, '产品定额库')
  await tap(project.page, '选择')
  await project.page.getByText('材料添加成功').waitFor()
  await tap(project.page, '提交审批')
  await tap(project.page, '提交')
  await project.page.getByText('报价成功').waitFor()

  for (const approver of ['region', 'deputy_manager']) {
    const { page, problems } = await openPhone(`/design/zxd/shenpi?role=${approver}`, approver)
    await page.getByText('会议室空调维修').first().tap()
    await tap(page, '同意')
    await tap(page, '提交')
    await tap(page, '确定')
    await page.getByText('审核成功').waitFor()
    expect(problems).toEqual([])
  }

  await customer.page.goto(customer.page.url().replace(/#.*/, '#/design/zxd/customerIndexAll'))
  await customer.page.reload()
  await openInquiry(customer.page, '已结束')
  await customer.page.getByText('含税价格：').waitFor()
  for (const { problems } of [customer, service, region, project]) expect(problems).toEqual([])
})
