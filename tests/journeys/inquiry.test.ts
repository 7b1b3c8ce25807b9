/*
 * An inquiry made by a customer is assigned by customer service and the region, quoted by the
 * project group and approved by two roles, after which the customer finds its price. All roles
 * recognize it by the same description, so that text must stay the same from the form to the last
 * list.
 */
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

type Phone = Awaited<ReturnType<typeof openPhone>>

startBrowser()

const demand = '三楼会议室空调不制冷'

/** Opens the inquiry from the first tab that holds it. */
async function openInquiry({ tap, see }: Phone, tab: string) {
  await tap('维修咨询单')
  await tap(tab)
  await tap(demand)
  await see('基本信息')
}

test('an inquiry finds its way from the customer to an approved quote', async () => {
  const customer = await openPhone('/design/zxd/addform?type=4&role=customer', 'customer')
  await customer.pick('期望探勘时间')
  await customer.pick('期望服务开始时间')
  await customer.fill('请描述您的需求', demand)
  await customer.tap('立即创建')
  await customer.see('订单创建成功')

  const service = await openPhone('/design/zxd/kfIndexAll', 'customer_service')
  await openInquiry(service, '待接待')
  await service.tap('分配订单')
  await service.fill('请输入订单名称', '会议室空调维修')
  await service.tap('提交')
  await service.see('订单分配成功')

  const region = await openPhone('/design/zxd/regionIndexAll?role=region', 'region')
  await openInquiry(region, '待接待')
  await region.tap('分配订单')
  await region.tap('提交')
  await region.see('订单分配成功')

  const project = await openPhone('/design/zxd/directorIndexAll', 'project')
  await openInquiry(project, '待接待')
  await project.tap('产品定额库')
  await project.tap('选择')
  await project.see('材料添加成功')
  await project.tap('提交审批')
  await project.tap('提交')
  await project.see('报价成功')

  // The approvals follow one another, each on a phone of its own. Those phones are known just
  // inside the loop, so their problems are checked there.
  for (const approver of ['region', 'deputy_manager']) {
    const { tap, see, problems } = await openPhone(`/design/zxd/shenpi?role=${approver}`, approver)
    await tap('会议室空调维修报价')
    await tap('同意')
    await tap('提交')
    await tap('确定')
    await see('审核成功')
    expect(problems).toEqual([])
  }

  await customer.page.goto(customer.page.url().replace(/#.*/, '#/design/zxd/customerIndexAll'))
  // A goto that changes nothing but the fragment does not load the document again. The reload
  // makes the customer's phone start from the data as it is now.
  await customer.page.reload()
  await openInquiry(customer, '已结束')
  await customer.see('含税价格：')
  for (const { problems } of [customer, service, region, project]) expect(problems).toEqual([])
})
