/*
 * A customer buys a lamp and pays for it, three roles pass the order down, two approve it, and the
 * project group finds it as a project to dispatch. The order's code is read from the customer's
 * list and leads the other roles to it. The customer's phone stays open to look at the same row
 * again at the end.
 */
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

const lamp = 'LED平板灯 600×600'

test('what a customer buys in the mall becomes a project to dispatch', async () => {
  const customer = await openPhone('/pages/home/index/index', 'customer')
  await customer.tap('关闭')
  await customer.tap('促销产品')
  await customer.tap(lamp)
  await customer.tap('立即购买')
  await customer.see('总计：546.15元')
  await customer.tap('立即购买')
  await customer.see('合计：546.15元')
  await customer.tap('立即支付')
  await customer.tap('新订单')
  await customer.tap('确认并下单')
  await customer.see('合计：546.15元')
  await customer.tap('支付宝支付')
  await customer.tap('立即支付')
  await customer.tap('确认')
  await expect.poll(() => customer.page.title()).toBe('订单列表')
  const order = customer.page.locator('.row').first()
  await order.getByText('待分配').waitFor()
  // Takes the letters DD and the digits after them out of the row's text. A row without such a
  // code makes the destructuring throw, which ends the test here.
  const [code] = /DD\d+/.exec(await order.innerText())!

  for (const role of ['customer_service', 'region', 'area']) {
    const { fill, tap, pick, see, problems } = await openPhone('/design/oporder/index', role)
    await fill('请输入订单编号', code)
    await tap('搜索')
    await tap('分配')
    await pick('分配人')
    await tap('确 定')
    await see('提交成功')
    expect(problems).toEqual([])
  }

  for (const role of ['area', 'region']) {
    const { tap, pick, see, problems } = await openPhone(`/design/zxd/shenpi?role=${role}`, role)
    await tap(`运维订单${code}`)
    await tap('同意')
    // The area's approval names the next approver, the region's is the last and names nobody.
    if (role === 'area') await pick('审批人')
    await tap('提交')
    await tap('确定')
    await see('审核成功')
    expect(problems).toEqual([])
  }

  const project = await openPhone('/design/bid/bidorder/indexDispatch', 'project')
  await project.tap('新增')
  await project.tap('项目:')
  await project.tap(`${lamp}安装`)
  await project.tap('确认')
  await project.see('预约时间:')

  await customer.tap('待服务')
  await order.getByText(code, { exact: true }).waitFor()
  for (const { problems } of [customer, project]) expect(problems).toEqual([])
})
