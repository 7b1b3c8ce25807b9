/*
 * One design order passes between the phones of the project group, a dispatcher and a designer
 * until the group has rated it. Each step works on the state that the step before it left behind,
 * so the blocks cannot change places. The phones stay open throughout, and their collected
 * problems are compared with an empty list at the end.
 */
import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

const order = 'SJ20263017'

test('a design order finds its way from its draft to its evaluation', async () => {
  const project = await openPhone('/design/createOrder/createOrder', 'project')
  await project.fill('请输入设计项目名称', '洽谈室效果图')
  await project.fill('请输入设计项目地址', '世纪大道100号')
  // all() takes the fields that are there at this moment and does not wait, so the two fills above
  // must come first: they wait for the form.
  for (const field of await project.page.getByPlaceholder('请输入内容').all())
    await field.fill('面积 80 平方米')
  await project.tap('选择空间设计')
  await project.tap('空间效果图')
  await project.fill('请输入面积', '80')
  await project.tap('保 存')
  await project.see('900.00元')
  await project.tap('保存')
  await project.see('新增成功')

  const groupList = await openPhone('/design/orderList/orderList', 'project')
  await groupList.tapIn(order, '编辑设计单')
  await groupList.page.getByRole('radio', { name: '加急订单' }).tap()
  await groupList.tap('下单')
  await groupList.see('修改成功')
  await groupList.page.locator('.row:visible', { hasText: order }).getByText('已下单').waitFor()

  const dispatcher = await openPhone('/design/taskSquare/taskSquare', 'new_media')
  await dispatcher.tapIn(order, '派单')
  await dispatcher.pick('设计师', '顾言')
  await dispatcher.see('姓名：顾言')
  await dispatcher.tap('派单')
  await dispatcher.see('派单成功')

  const designer = await openPhone('/design/engineerTask/engineerTask', 'design')
  await designer.tapIn(order, '设计单详情')
  await designer.attachAll()
  await designer.tap('提交图纸审核')
  await designer.see('提交图纸审核成功')

  // This list was loaded before the designer submitted. Searching again fetches the order in its
  // new state, which offers the confirmation.
  await groupList.tap('筛选')
  await groupList.tap('查找')
  await groupList.tapIn(order, '确认')
  await groupList.tap('确定')
  await groupList.see('确认成功')
  await designer.tap('提交图纸审核')
  await designer.see('提交图纸审核成功')

  await groupList.tapIn(order, '设计单详情')
  await groupList.tap('通过')
  await groupList.see('通过成功')
  await groupList.tap('返回')
  await groupList.tap('筛选')
  await groupList.tap('查找')
  await groupList.tapIn(order, '评价')
  await groupList.see('评价内容')
  // Seeing the heading first matters here too, as all() would return an empty list before the form
  // has come.
  for (const rating of await groupList.page.getByRole('radio', { name: '非常满意' }).all()) await rating.tap()
  await groupList.fill('请输入', '设计细致，沟通及时')
  await groupList.tap('提交')
  await groupList.see('评价成功')

  for (const { problems } of [project, groupList, dispatcher, designer]) expect(problems).toEqual([])
})
