/*
 * Sets up the approvals for node changes, cost changes and payments, and starts each with a sample
 * request. Approved node and cost changes are written back into the project's selections, while
 * refusals and payment decisions change nothing here. The samples are built from projects 408 and
 * 444 during set-up, so both must already be in the StandIn's projects. The payment, its bank
 * record and its approval all draw on one node of the cost tree of 408.
 */
import type { Fee } from '@/api/feeApi'
import { approvalCalls, nodeCalls } from '../approvals'
import { changedFees, feesAfter } from '../costTree/fees'
import { cents } from '../money'
import { readCalls } from '../records'
import { isOfGroup } from '../departments'
import type { StandIn } from '../standIn'
import type { PlannedNode } from './controls'
import { projectNamed, projectSubmission, type Project } from './projects'

/** The tree with what is asked for now: half of what each node of the management costs. */
const withApplication = ({ children = [], price = 0, ...node }: Fee): Fee & { priceApply: number } => ({
  ...node,
  price,
  priceApply: cents(price / 2),
  children: children.map(withApplication),
})

/** What the office asks to have changed or paid for running projects; nothing of it begins on the phone. */
export function changeCalls(standIn: StandIn) {
  const { projects } = standIn
  const chain = ['region', 'deputy_manager']
  const [renovation, repair] = [408, 444].map((id) => projectNamed(standIn, id)!)

  // Renovations and repairs share these rules and differ in type and resource; the caller adds the
  // sample to what is returned.
  const changesOfNodes = (type: number, resource: string) =>
    approvalCalls(standIn, resource, {
      type,
      chain,
      rows: projects,
      id: 'projectId' as const,
      calls: nodeCalls(resource),
      name: ({ projectName }: Project) => `${projectName}节点变更`,
      shown: (project: Project) => projectSubmission(standIn, project),
      onApproved(project: Project, { content }) {
        // The content arrives as JSON text in the form that aWeekLater builds.
        const { nodeSelectList } = JSON.parse(String(content)) as { nodeSelectList: PlannedNode[] }
        // The list is replaced whole, so a request has to carry the unchanged nodes as well.
        project.selections.nodeSelectList = nodeSelectList
      },
      onRefused: () => {},
    })
  // Nodes due before the project's end stay; those due on it or later move to seven days after it.
  // Project 408 ends on 2027-01-29, so its last node moves from that day to 2027-02-05. Moved
  // nodes are copies, which leaves the dates in force alone until approval.
  const aWeekLater = ({ selections, endTime }: Project) => ({
    content: JSON.stringify({
      nodeSelectList: selections.nodeSelectList.map((node) =>
        node.acceptanceTime < endTime
          ? node
          : {
              ...node,
              acceptanceTime: new Date(Date.parse(endTime) + 7 * 86_400_000).toISOString().slice(0, 10),
            },
      ),
      acceptanceDocuments: '/files/sample/schedule.pdf',
      type: '1',
    }),
  })
  changesOfNodes(4, '/business/project-gz').sample(
    renovation!,
    '2026-12-22 10:40:00',
    { region: '0' },
    aWeekLater(renovation!),
  )
  changesOfNodes(9, '/business/project-wx').sample(
    repair!,
    '2026-12-23 08:30:00',
    { region: '0' },
    aWeekLater(repair!),
  )

  /** The project's cost tree as set up, and its changes with the one that is asked for. */
  const costVersions = ({ selections: { nkFeeList, nkFeeListVoList } }: Project) => [
    ...nkFeeListVoList,
    { nkFeeList: changedFees(nkFeeList) },
  ]
  const costs = approvalCalls(standIn, '/business/project-cost', {
    type: 13,
    chain,
    rows: projects,
    id: 'projectId' as const,
    name: ({ projectName }: Project) => `${projectName}内控成本变更`,
    shown: costVersions,
    onApproved(project: Project) {
      // Both new values come from the old selections before either is replaced: the change asked
      // for becomes the last version, and the tree in force is derived from that version.
      const nkFeeListVoList = costVersions(project)
      const nkFeeList = feesAfter(nkFeeListVoList.at(-1)!.nkFeeList)
      Object.assign(project.selections, { nkFeeList, nkFeeListVoList })
    },
    onRefused: () => {},
  })
  costs.sample(renovation!, '2026-12-21 14:25:00', { region: '0' })

  // The first node two levels below the root. It is looked up once, so the payment keeps to this
  // node even after an approved cost change puts another tree in force.
  const management = renovation!.selections.nkFeeList[0]!.children![0]!
  // The same half that withApplication puts on this node as priceApply, so the sum asked for
  // agrees with the tree shown to approvers.
  const payments = [{ id: 1, projectId: 408, applyPaymentPrice: cents(management.price! / 2) }]
  const about = ({ projectId }: (typeof payments)[number]) => projectNamed(standIn, projectId)!
  readCalls(standIn, '/business/project-payment', payments, {
    // A payment holds only its projectId, so its project decides which group may read it.
    owns: (payment, account) => isOfGroup(about(payment), account),
    join(payment) {
      const { projectName, orderCode } = about(payment)
      return { ...payment, projectName, orderCode }
    },
  })
  readCalls(
    standIn,
    '/business/pay',
    [
      {
        id: 1,
        paymentId: 1,
        name: '上海安达机电工程有限公司',
        bank: '工商银行上海分行',
        account: '1001184709300067890',
        payPrice: cents(management.price! / 2),
        payRemark: '现场管理费首期',
      },
    ],
    { owns: (_, account) => isOfGroup(renovation!, account) },
  )
  approvalCalls(standIn, '/business/project-payment', {
    type: 18,
    chain,
    rows: payments,
    id: 'id' as const,
    name: (payment) => `${about(payment).projectName}请款`,
    shown: () => [[withApplication(management)]],
    onApproved: () => {},
    onRefused: () => {},
  }).sample(payments[0]!, '2026-12-20 15:15:00', { region: '0' })
}
