import { expect, test } from 'vitest'
import { startServer } from '../server'

const resource = '/opproduct/oporderpenaltybill'

test('a penalty bill is changed by agreement, confirmed and paid, each by whose turn it is', async () => {
  const call = startServer()
  const bill = async () => (await call('customer', `GET ${resource}/621`)).data
  const move = (as: string, change: object) => call(as, `PUT ${resource}`, { id: 621, ...change })
  const decide = async (as: string, answer: string, more: object) => {
    const [{ itemId }] = (await call(as, 'GET /business/approval/getApprovalList?type=26')).rows
    await call(as, `POST ${resource}/approvalItem${answer}2`, { itemId, ...more })
  }
  const approvers = async (as: string) =>
    (await call(as, `GET ${resource}/getApproveUserList2/621`)).data.map(
      ({ userId }: { userId: number }) => userId,
    )

  await expect(move('finance_affairs', { status: '3' })).rejects.toThrow('当前状态不能进行该操作')
  const [userId] = await approvers('project')
  const application = { ...(await bill()), status: '2', breakContractPriceApply: 12, userId }
  await call('project', `PUT ${resource}/offerApproval2`, application)
  expect(await bill()).toMatchObject({ status: '2', state: '2', breakContractPrice: 16.45 })
  await expect(move('project', { status: '3' })).rejects.toThrow('当前状态不能进行该操作')

  const [next] = await approvers('area')
  await decide('area', 'Agree', { userId: next })
  await decide('region', 'Agree', {})
  expect(await bill()).toMatchObject({ status: '1', state: '4', breakContractPrice: 12 })

  await move('project', { status: '3' })
  await expect(move('finance_affairs', { status: '5' })).rejects.toThrow('付款凭证不能为空')
  await move('finance_affairs', { status: '5', payMoneyCertificateUrl: '/files/sample/quotation.pdf' })
  expect(await bill()).toMatchObject({ status: '5' })
  await expect(move('finance_affairs', { status: '4' })).rejects.toThrow('当前状态不能进行该操作')
})

test('a refused cancellation puts the bill back', async () => {
  const call = startServer()
  const [{ itemId }] = (await call('region', 'GET /business/approval/getApprovalList?type=27')).rows
  await call('region', `POST ${resource}/approvalItemDisagree2`, { itemId, remark: '货已到场' })
  expect((await call('project', `GET ${resource}/626`)).data).toMatchObject({ status: '1', state: '5' })
})
