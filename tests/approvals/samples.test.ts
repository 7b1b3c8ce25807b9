import { expect, test } from 'vitest'
import { startServer } from '../server'

const deciding: Record<number, string> = {
  1: '/business/project-gz/approvalItemAgree',
  4: '/business/project-gz/approvalNodeItemAgree',
  5: '/bid/bidorder/approvalItemAgree',
  6: '/bid/bidorder/approvalItemAgree',
  7: '/bid/bidorder/approvalItemAgree',
  8: '/business/project-wx/approvalItemAgree',
  9: '/business/project-wx/approvalNodeItemAgree',
  10: '/bid/buyorder/approvalItemAgree',
  13: '/business/project-cost/approvalItemAgree',
  18: '/business/project-payment/approvalItemAgree',
  22: '/business/project-gz/approvalItemAgree',
  28: '/bid/bidordersub/approvalItemAgree',
}

test('what waits for approval can be read and agreed to by each of its approvers', async () => {
  const call = startServer()
  const decided = new Set<number>()
  for (const as of ['area', 'region', 'deputy_manager', 'new_media']) {
    const { rows } = await call(as, 'GET /business/approval/getApprovalList?pageSize=100')
    for (const { itemId, type, itemStatus } of rows) {
      const address = deciding[type]
      if (!address || itemStatus !== '0') continue
      const { data } = await call(as, `GET /business/approval/getApprovalDetail?itemId=${itemId}`)
      expect(Object.keys(JSON.parse(data.attach)).length).toBeGreaterThan(0)
      const candidates = address.replace(/approval(Node)?ItemAgree/, 'get$1ApproveUserList')
      const next = await call(as, `GET ${candidates}/${data.mainId}${address.includes('Node') ? '/1' : ''}`)
      await call(as, `POST ${address}`, { itemId, userId: next.data[0]?.userId })
      decided.add(type)
    }
  }
  expect([...decided].sort((one, other) => one - other)).toEqual(Object.keys(deciding).map(Number))

  // An open bid that has been agreed to waits for its parties, an offer that has been wins the work.
  const { rows } = await call('service', 'GET /bid/bidordersub/list?pageSize=100')
  const statusOf = (name: string) =>
    rows.find(({ bidOrder }: { bidOrder: { projectName: string } }) => bidOrder.projectName === name)?.status
  expect([statusOf('电梯机房降温'), statusOf('屋顶绿化养护'), statusOf('员工食堂改造')]).toEqual([
    '2',
    '5',
    '5',
  ])
})
