import type { Fee } from '@/api/feeApi'
import { cents, total } from '../money'
import { maintenanceRecord } from '../operations/maintenance'
import type { Party } from '../partners/partners'
import type { Selections } from '../projects/controls'
import { projectRecord, type Project } from '../projects/projects'
import type { StandIn } from '../standIn'
import { partyRow, selectionsText, type BidOrder, type BidOrderSub } from './orders'

/**
 * The type digit is more than a label: it ends the number of a share and picks the party's place
 * in the table of quotations.
 */
const service: Party = { type: '1', typeId: 701 }
const supplier: Party = { type: '2', typeId: 711 }
const worker: Party = { type: '3', typeId: 721 }
const everyKind = [service, supplier, worker]

/** How far work has come that is not awarded yet, by its project or maintenance request. */
const stages = [
  { of: [403, 433, 463], status: '6', subStatus: '3', auditFlag: '' },
  { of: [404, 434, 464], status: '7', subStatus: '4', auditFlag: '1' },
  { of: [405, 435], status: '7', subStatus: '4', auditFlag: '0' },
  { of: [406, 436, 450, 466], status: '9', subStatus: '6', auditFlag: '' },
]
/**
 * The stage of all numbers not listed above, so a newly added project or request shows up as
 * awarded unless it is entered in `stages` or `toDispatch`.
 */
const awarded = { status: '8', subStatus: '5', auditFlag: '' }
/**
 * Both builders skip these numbers, so no bid order is made for them.
 */
const toDispatch = [401, 402, 431, 432, 461, 462]

/**
 * The status of the shares is returned apart because `stage` is spread into the order as it is.
 * For example, 404 gives the order '7' with audit flag '1' and its share '4', while 407 is in no
 * list and gives '8' and '5'.
 */
function stageOf(id: number) {
  const { status, subStatus, auditFlag } = stages.find(({ of }) => of.includes(id)) ?? awarded
  return { subStatus, stage: { status, auditFlag } }
}

const partyOfProject = (projectId: number): Party =>
  projectId === 407 ? supplier : [433, 434, 435, 436].includes(projectId) ? worker : service

const documents = {
  zbFile: '/files/sample/tender.pdf',
  jdFile: '/files/sample/schedule.pdf',
  acceptanceDocuments: '/files/sample/schedule.pdf',
  signatureFile: '/files/sample/safety-rules.pdf',
}

/**
 * Picks the fields an order takes over, so the rest of the project record does not end up on it.
 */
const projectFields = (standIn: StandIn, project: Project) => {
  const record = projectRecord(standIn, project)
  const { projectId, regionDeptId, areaDeptId, projectCode, projectName, projectAddress } = record
  const { startTime, endTime, projectDirectorName, projectDirectorPhone, projectType } = record
  return {
    projectId,
    regionDeptId,
    areaDeptId,
    projectCode,
    projectName,
    projectAddress,
    startTime,
    endTime,
    projectDirectorName,
    projectDirectorPhone,
    projectType,
  }
}

/** An offer at the guide price, with its tax. */
const offerOf = ({ type }: Party, price: number) => ({
  hzjPrice: price,
  qdPrice: 0,
  taxRate: type === '3' ? 0 : 0.09,
  hbTime: '2026-12-22 11:20:00',
  hbPrice: cents(price * (type === '3' ? 1 : 1.09)),
  signatureFile: documents.signatureFile,
})

/** Adds an order with a share for each party; these have its number and the party's type. */
function add(
  standIn: StandIn,
  order: Partial<BidOrder> & Pick<BidOrder, 'id' | 'zbData'>,
  parties: Party[],
  subStatus: string,
  share: (party: Party) => Partial<BidOrderSub>,
) {
  // The rows keep the order of the parties, which lets the shares below find theirs by index.
  const rows = parties.map((party) => partyRow(standIn, party))
  // The number of a share is ten times the order's plus the party's type, so type '1' in order 404
  // has 4041. This stays unique only with one party of a type per order. What `share` returns is
  // spread last and replaces the defaults for `hbData` and `hbTime`.
  const subs = parties.map((party, index) => ({
    ...rows[index]!,
    id: 10 * order.id + Number(party.type),
    bidOrderId: order.id,
    status: subStatus,
    hbData: order.zbData,
    hbTime: '',
    ...share(party),
  }))
  const isAwarded = order.status === '8'
  // The first party in the list wins an awarded order, and its offer becomes the final price. For
  // other orders `isAwarded` is false, and spreading false adds nothing.
  standIn.bidOrders.push({
    ...(order as BidOrder),
    zbdxData: JSON.stringify(rows),
    ...(isAwarded && { bidOrderSub: subs[0]!.id, zbjgPrice: subs[0]!.hbPrice }),
  })
  // Its parties hear of an order once it is out.
  if (order.status !== '2') standIn.bidOrderSubs.push(...subs)
}

/** The work alone, where the platform buys the materials itself. */
function withoutMaterials(selections: Selections): Selections {
  // The sum is worked out again, since the root must equal its remaining children: with 300 and
  // 200 of work beside 500 of materials, price and change both become 500. The objects are copied,
  // so the project keeps its full selections.
  const [root] = selections.nkFeeList as [Fee]
  const children = root.children!.filter(({ itemName }) => itemName !== '材料采购')
  const price = total(children.map((child) => child.price))
  return { ...selections, nkFeeList: [{ ...root, children, price, priceChange: price }] }
}

/** The work of the projects, under their own numbers. */
function addProjectWork(standIn: StandIn) {
  for (const project of standIn.projects) {
    const { projectId, projectType } = project
    if (toDispatch.includes(projectId)) continue
    const selections = projectId === 408 ? withoutMaterials(project.selections) : project.selections
    const { subStatus, stage } = stageOf(projectId)
    const party = partyOfProject(projectId)
    // Read after the materials are taken out, so 408 uses the reduced sum. It is both the guide
    // price of the order and the base of the offer: 1000 becomes 1090 with 9 % tax, or stays 1000
    // for a worker, who has none.
    const price = selections.nkFeeList[0]!.price!
    // The party of 450 has given the work back after the award.
    const hasOffered = ['4', '5'].includes(subStatus) || projectId === 450
    add(
      standIn,
      {
        ...projectFields(standIn, project),
        ...documents,
        ...stage,
        id: projectId,
        typeDispatch: '2',
        type: party.type,
        zbData: selectionsText(selections),
        zbzdjPrice: price,
        nodeSelect: JSON.stringify(selections.nodeSelectList),
        yuyueTime: projectType === '0' ? `${project.startTime} 09:00:00` : '',
        // Chosen with the award.
        ...((stage.status === '8' || stage.auditFlag === '0') && { payWay: projectType === '1' ? '2' : '1' }),
      },
      [party],
      subStatus,
      () => (hasOffered ? offerOf(party, price) : {}),
    )
  }
}

/** How far the quotations for maintenance have come, by party. */
const quotations: Record<number, string[]> = {
  465: ['0', '1', '6'],
  467: ['2', '3', '4'],
  469: ['5', '5', '5'],
}

function quotationOf(id: number, { type }: Party) {
  // Types '1' to '3' become places 0 to 2, so type '3' in 465 gets '6'. Numbers not in the table
  // have no flag, and then, as with '0', there is no price or file either.
  const wbAuditFlag = quotations[id]?.[Number(type) - 1]
  if (!wbAuditFlag || wbAuditFlag === '0') return { wbAuditFlag }
  // Type '2', for example, quotes 480 + 120 = 600.
  return { wbAuditFlag, wbPrice: 480 + 60 * Number(type), wbFile: '/files/sample/quotation.pdf' }
}

/** Maintenance, under the numbers of its requests; each goes to a party of every kind. */
function addMaintenanceWork(standIn: StandIn) {
  for (const { id } of standIn.maintenances) {
    if (toDispatch.includes(id)) continue
    const { subStatus, stage } = stageOf(id)
    // An empty time stands for work not taken yet, and it also keeps the acceptance type off the
    // share below.
    const hbTime = subStatus === '3' ? '' : '2026-12-21 15:10:00'
    // The audit flag comes after the spread stage and replaces its value: 463, at status '6',
    // changes from empty to '1', and an awarded request such as 469 has none.
    add(
      standIn,
      {
        ...maintenanceFields(standIn, id),
        ...stage,
        id,
        typeDispatch: '2',
        type: '1',
        payWay: '1',
        auditFlag: ['6', '7'].includes(stage.status) ? '1' : '',
      },
      everyKind,
      subStatus,
      (party) => ({
        hbData: '',
        hbTime,
        // Chosen by the party when it takes the work.
        ...(hbTime && { wbAcceptanceType: '1' }),
        ...quotationOf(id, party),
      }),
    )
  }
}

/** Open bidding is issued elsewhere. The last digit is the state of each party's share; the first is not out yet. */
const tenders: [id: number, status: string, projectName: string][] = [
  [491, '2', '电梯机房降温'],
  [492, '5', '园区标识更新'],
  [493, '6', '地下室防水'],
  [494, '7', '屋顶绿化养护'],
  [495, '8', '会议中心声学改造'],
  [496, '8', '停车道闸升级'],
  [497, '8', '变配电室改造'],
]

function addTenders(standIn: StandIn) {
  // Project 402 lends its fields and selections to all tenders and must exist. It has no bid order
  // of its own, being in `toDispatch`.
  const model = standIn.projects.find(({ projectId }) => projectId === 402)!
  const [root] = model.selections.nkFeeList
  for (const [id, status, projectName] of tenders) {
    // 494 gives its shares '4', for example. 491 would give '1', but `add` stores no shares for an
    // order at status '2'.
    const subStatus = String(id % 10)
    // Tenders 494 to 496 carry offers. Type '2' offers 55000 + 1000 = 56000 before tax and 61040
    // with it.
    const hasOffered = ['4', '5', '6'].includes(subStatus)
    // The keys after the spread replace those of the model; clearing `projectId` keeps a tender
    // from counting as work of project 402.
    add(
      standIn,
      {
        ...projectFields(standIn, model),
        ...documents,
        id,
        status,
        projectId: undefined,
        projectName,
        projectCode: `ZB2026${id}`,
        typeDispatch: '1',
        type: '1',
        auditFlag: '',
        bmEndTime: '2026-12-28',
        hbEndTime: '2026-12-31',
        projectType: '1',
        zbzdjPrice: root!.price!,
        zbData: selectionsText({
          ...model.selections,
          nkFeeList: [{ ...root!, itemName: projectName }],
        }),
        nodeSelect: JSON.stringify(model.selections.nodeSelectList),
      },
      everyKind,
      subStatus,
      (party) => (hasOffered ? offerOf(party, 55000 + 500 * Number(party.type)) : {}),
    )
  }
}

export function createBidSamples(standIn: StandIn) {
  addProjectWork(standIn)
  addMaintenanceWork(standIn)
  addTenders(standIn)
}

/** What a bid order takes over from the maintenance request. */
function maintenanceFields(standIn: StandIn, id: number) {
  // Both the request and its project must exist, as their fields are read without a check.
  const maintenance = standIn.maintenances.find((one) => one.id === id)!
  const record = maintenanceRecord(standIn, maintenance)
  const { regionDeptId, areaDeptId } = standIn.projects.find(
    ({ projectId }) => projectId === maintenance.projectId,
  )!
  // Type '2' is what the party routes test to treat work as maintenance; the request's own type is
  // kept in `projectType2`. The acceptance type set here is the fallback when a party takes the
  // work without sending one.
  return {
    orderMaintenanceId: id,
    orderMaintenanceCode: record.code,
    regionDeptId,
    areaDeptId,
    projectType: '2',
    projectType2: record.projectType,
    yuyueTime: record.doorTime,
    projectName: record.projectName,
    projectCode: record.projectCode,
    projectAddress: record.orderAddress,
    projectDirectorName: record.directorName,
    projectDirectorPhone: record.directorPhone,
    bxReason: record.bxReason,
    files: record.files,
    zbData: record.draftData,
    zbData2: record.zbData2,
    nodeSelect: '',
    wbAcceptanceType: '1',
  }
}
