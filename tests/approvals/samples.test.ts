/*
 * Plays approvals through against the test server without any screen, by calling its addresses in
 * the role of each approver. The first test lets four roles in turn agree to what waits for them
 * on one shared server, then checks that every listed type was met and that the bids moved on. The
 * second follows single records through their chain of approvers, once to agreement and once to
 * refusal, and reads the record afterwards.
 */
import { expect, test } from 'vitest'
import { startServer } from '../server'

/**
 * Maps the type of an approval to the address that agrees to it. A type that is not listed here is
 * passed over by the first test.
 */
const deciding: Record<number, string> = {
  1: '/business/project-gz/approvalItemAgree',
  4: '/business/project-gz/approvalNodeItemAgree',
  5: '/bid/bidorder/approvalItemAgree',
  6: '/bid/bidorder/approvalItemAgree',
  7: '/bid/bidorder/approvalItemAgree',
  8: '/business/project-wx/approvalItemAgree',
  9: '/business/project-wx/approvalNodeItemAgree',
  10: '/bid/buyorder/approvalItemAgree',
  11: '/contract/yuejie/approvalItemAgree',
  12: '/contract/ctxyorderaccounthetong/approvalItemAgree',
  13: '/business/project-cost/approvalItemAgree',
  15: '/contract/ctordersubtraction/approvalItemAgree',
  16: '/contract/ctxyordersubtraction/approvalItemAgree',
  17: '/contract/yuejiesubtraction/approvalItemAgree',
  18: '/business/project-payment/approvalItemAgree',
  22: '/business/project-gz/approvalItemAgree',
  23: '/contract/ctxyorder/approvalItemAgree',
  24: '/design/designorderaccount/approvalItemAgree',
  28: '/bid/bidordersub/approvalItemAgree',
}

test('what waits for approval can be read and agreed to by each of its approvers', async () => {
  // One server serves all roles, so what one approver passes on can be waiting when a later role
  // asks for its list.
  const call = startServer()
  const decided = new Set<number>()
  for (const as of ['area', 'region', 'deputy_manager', 'new_media']) {
    const { rows } = await call(as, 'GET /business/approval/getApprovalList?pageSize=100')
    for (const { itemId, type, itemStatus } of rows) {
      const address = deciding[type]
      if (!address || itemStatus !== '0') continue
      const { data } = await call(as, `GET /business/approval/getApprovalDetail?itemId=${itemId}`)
      // The snapshot is a JSON string, and an empty object would leave the approver nothing to
      // read.
      expect(Object.keys(JSON.parse(data.attach)).length).toBeGreaterThan(0)
      // The lookup address is derived from the decision: approvalNodeItemAgree becomes
      // getNodeApproveUserList, and approvalItemAgree becomes getApproveUserList because the
      // missing group is replaced by nothing. Node lookups also need the trailing /1.
      const candidates = address.replace(/approval(Node)?ItemAgree/, 'get$1ApproveUserList')
      const next = await call(as, `GET ${candidates}/${data.mainId}${address.includes('Node') ? '/1' : ''}`)
      // An empty candidate list gives an undefined userId, which ends the chain instead of
      // failing.
      await call(as, `POST ${address}`, { itemId, userId: next.data[0]?.userId })
      decided.add(type)
    }
  }
  // Integer keys come out of an object in ascending order, while a set keeps the order of
  // insertion, so the decided types are sorted as numbers first. Equality means that no listed
  // type went without a sample.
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

/**
 * The order matters: the second test lets the approvers decide in exactly this sequence.
 */
const managers = ['region', 'deputy_manager']
const everyManager = ['area', ...managers]

test.each<[address: string, id: number, approvers: string[], agreed: object, refused: object]>([
  ['/contract/yuejie/approvalItem', 472, managers, { status: '3' }, { status: '1' }],
  ['/contract/ctxyorderaccounthetong/approvalItem', 408102, managers, { status: '3' }, { status: '1' }],
  ['/design/designorderaccount/approvalItem', 632, managers, { status: '3' }, { status: '1' }],
  [
    '/contract/ctxyorder/approvalItem',
    4091,
    managers,
    { status: '2', state: '3' },
    { status: '1', state: '5' },
  ],
  ['/bid/buyorder/approvalItem', 510, managers, { status: '1' }, { status: '0' }],
  ['/bid/bidordersub/approvalItem', 4671, everyManager, { wbAuditFlag: '5' }, { wbAuditFlag: '6' }],
  ['/business/customer/approvalItem', 602, managers, { zhangqi: '45' }, { zhangqi: '' }],
  ['/opproduct/oporder/approvalItem2', 2003, managers, { signType: '1' }, { status: '1' }],
  [
    '/opproduct/oporderpenaltybill/approvalItem2',
    622,
    ['area', 'region'],
    { status: '1', breakContractPrice: 30 },
    { status: '1', breakContractPrice: 72 },
  ],
  ['/opproduct/oporderpenaltybill/approvalItem2', 626, ['region'], { status: '4' }, { status: '1' }],
])(
  '%s, %i: what the managers decide moves the record on',
  async (address, id, approvers, agreed, refused) => {
    // Each answer gets a fresh server, since a record that was agreed to could not be refused
    // afterwards.
    for (const [answer, expected] of [
      ['Agree', agreed],
      ['Disagree', refused],
    ] as const) {
      const call = startServer()
      for (const as of approvers) {
        const { rows } = await call(as, 'GET /business/approval/getApprovalList?pageSize=100')
        const items = await Promise.all(
          rows.map(({ itemId }: { itemId: number }) =>
            call(as, `GET /business/approval/getApprovalDetail?itemId=${itemId}`),
          ),
        )
        // Several approvals can be in the list, so the one still waiting for this record is found
        // through its detail. If the previous approver did not pass it on, nothing is found and
        // the test fails here.
        const { itemId } = items.find(({ data }) => data.mainId === id && data.itemStatus === '0')!.data
        const isLast = as === approvers.at(-1)
        // Names the user who decides next: after area comes 106, after region 109, and after the
        // last approver nobody.
        const next = isLast ? null : { region: 109, area: 106 }[as]
        // The answer goes in after the first "Item", so approvalItem2 becomes approvalItemAgree2
        // or approvalItemDisagree2. Earlier approvers agree in both runs; the last one alone makes
        // the difference.
        await call(as, `POST ${address.replace('Item', `Item${isLast ? answer : 'Agree'}`)}`, {
          itemId,
          remark: '已核对',
          userId: next,
        })
      }
      // Cutting at the last slash leaves the record's own address: /contract/yuejie/approvalItem
      // gives /contract/yuejie, read as /contract/yuejie/472.
      const resource = address.slice(0, address.lastIndexOf('/'))
      expect((await call('customer_service', `GET ${resource}/${id}`)).data).toMatchObject(expected)
    }
  },
)
