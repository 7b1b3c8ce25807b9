/*
 * A newcomer fills in the registration of a service provider, the region admits it, and the
 * project group finds the company when choosing a party for work. The company's name ties the
 * three phones together. At the end the newcomer's phone, which was never reloaded, has to show
 * the screens of its new role.
 */
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

const company = '上海远山机电有限公司'
/**
 * The keys are the name attributes of the form's inputs, so a changed key no longer finds its
 * field.
 */
const registration = {
  企业名称: company,
  企业统一信用代码: '91330200MA2CE1XY7Q',
  企业资质名称: '机电安装',
  企业法人姓名: '高山',
  企业法人身份证号: '33010619900307451X',
  固定电话: '0574-87001234',
  企业法人联系方式: '13900000002',
  受托人姓名: '沈一',
  受托人身份证号码: '33010619900307451X',
  受托人邮箱: 'a@example.com',
  受托人职位: '经理',
  办公地址: '世纪大道1号',
}

test('a newcomer registers as a service provider, is admitted and can be chosen for work', async () => {
  const newcomer = await openPhone('/pages/mine/index', 'newcomer')
  const { page } = newcomer
  await newcomer.tap('角色注册')
  await newcomer.tap('服务商')
  await newcomer.see('注册须知')
  await page.goBack()
  await newcomer.pick('服务类型')
  await newcomer.tap('空调维保')
  await newcomer.tap('服务区域')
  // The region has to be unfolded before the city in it can be tapped.
  await newcomer.tap('展开华东大区')
  await newcomer.tap('上海')
  await newcomer.tap('确认')
  for (const [label, value] of Object.entries(registration))
    await page.locator(`input[name=${label}]`).fill(value)
  await newcomer.attachAll()
  await newcomer.tap('立即提交')
  await newcomer.tap('注册信息')
  await newcomer.see('审核中')
  await newcomer.see('注册须知')
  await page.goBack()
  // The first step back closes the notice. Waiting until it is gone keeps the second one for the
  // screen below.
  await page.getByText('注册须知').filter({ visible: true }).waitFor({ state: 'hidden' })
  await page.goBack()

  const region = await openPhone('/design/registaudit/serviceProvider', 'region')
  await region.fill('请输入服务商名称', company)
  await region.tap('搜索')
  await region.tap('审核')
  await region.tap('确定')
  await region.see('审核成功')

  const project = await openPhone('/design/bid/bidorder/indexDispatch', 'project')
  await project.tap('新增')
  await project.tap('项目:')
  await project.tap('泵房改造')
  await project.tap('确认')
  await project.tap('下游类型:')
  await project.tap('服务商')
  await project.tap('确认')
  await project.tap('新增')
  // Searching by the full name brings up the new company, so the choice below falls on it.
  await project.fill('请输入企业名称', company)
  await project.tap('搜索')
  await project.tap('选择')
  await project.see(company)

  // The app takes on what the new role brings without a new start.
  for (const step of ['Velmora', '关闭', '我的', '工作台']) await newcomer.tap(step)
  await newcomer.tap('派单')
  await newcomer.see('项目编号')
  for (const { problems } of [newcomer, region, project]) expect(problems).toEqual([])
})
