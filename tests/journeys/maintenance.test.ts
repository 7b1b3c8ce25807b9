import { expect, test } from 'vitest'
import { openPhone, startBrowser } from './browser'

startBrowser()

const order = 'WB202612461'
const chosen = { 服务商: '上海安达机电工程有限公司', 师傅: '马师傅' }

test('maintenance goes to two parties, who take it and whose quotations are handed in', async () => {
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
  for (const { problems } of [project, ...parties]) expect(problems).toEqual([])
})
