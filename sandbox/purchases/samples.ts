import type { Fee } from '@/api/feeApi'
import { bidOrderNamed } from '../bidding/orders'
import { total } from '../money'
import { partyNamed } from '../partners/partners'
import { projectNamed } from '../projects/projects'
import { personOf, type StandIn } from '../standIn'
import type { BuyOrder } from './orders'
import { quotesFor } from './quotes'
import { pricesOf } from './steps'

const shipment = {
  fhTime: '2026-12-22 08:40:00',
  fhShdFile: '/files/sample/material-form.pdf',
  fhClzmFiles: '/files/sample/safety-rules.pdf',
  deliveryFee: 180,
  deliveryFeeFiles: '/files/sample/quotation.pdf',
}
const receipt = {
  shTime: '2026-12-22 15:20:00',
  qualityFlag: '1',
  shImgFlies: '/files/sample/case-storefront.svg,/files/sample/case-corridor.svg',
}

/** What the order holds from each state on. */
const brought: [status: number, fields: object][] = [
  [2, { jdTime: '2026-12-21 10:05:00' }],
  [3, shipment],
  [4, receipt],
  [5, { qrTime: '2026-12-23 09:10:00', qrShdFiles: '/files/sample/material-form.pdf' }],
  [6, { xmzQrTime: '2026-12-23 16:30:00' }],
]

/** A cost tree from which the lines of some kinds were chosen: nothing else has a price. */
const chosenFrom = (nodes: Fee[], kinds: number[]): Fee[] =>
  nodes.map((node) => {
    // A node of a wanted kind is kept whole, with its price. Any other is copied with its lines
    // deselected and its price summed from its children alone, so the project's own tree stays as
    // it was.
    if (kinds.includes(Number(node.subtable))) return node
    const children = node.children && chosenFrom(node.children, kinds)
    const listChange = node.listChange?.map((line) => ({ ...line, isSelect: false }))
    return { ...node, children, listChange, price: total((children ?? []).map(({ price }) => price)) }
  })

/** Two kinds of goods are enough for an order: which, and how they come, changes from one to the next. */
function order(standIn: StandIn, id: number, projectId: number, receiver: object): BuyOrder {
  const project = projectNamed(standIn, projectId)!
  const state = id % 10
  const { riskSelectList, qualitySelectList, materialSelectList } = project.selections
  // Leaves out one kind by turns: 500 % 3 is 2, so order 500 drops kind 6 and keeps 4 and 5, order
  // 501 drops 4, and order 502 drops 5.
  const kinds = [4, 5, 6].filter((kind) => kind !== 4 + (id % 3))
  const nkFeeList = chosenFrom(project.selections.nkFeeList, kinds)
  const quotes = quotesFor(standIn, nkFeeList)
  // Needs at least one available supplier, or there is no first quote to take apart.
  const { price: cgPrice, supplierId, ...quote } = quotes[0]!
  const cgData = JSON.stringify({
    qelmaterialdeptList: quote.busQelMaterialDepts,
    qvbasisdeptList: quote.busQvBasisMaterialDepts,
    qvsurfacedeptList: quote.busQvSurfaceMaterialDepts,
    buyOrderSupplierListAll: quotes,
  })
  // An order in state 4 gathers the fields of 2, 3 and 4, as if it had taken those steps. States 0
  // and 1 come before the first entry, and 7 is left out by name.
  const reached = brought.filter(([status]) => state !== 7 && status <= state).map(([, fields]) => fields)
  // The receiver is spread last, so the source '2' of a won bid replaces the '1' set here.
  return {
    id,
    code: `CG20261218${String(id).padStart(5, '0')}`,
    createdTime: '2026-12-18 14:25:00',
    source: '1',
    projectId,
    projectCode: project.projectCode,
    projectName: project.projectName,
    projectAddress: project.address,
    directorId: project.directorId,
    supplierId,
    cgPrice,
    receiveWay: String(1 + (id % 4)),
    deliverTime: '2026-12-22',
    payWay: state === 6 ? '2' : '1',
    status: String(state),
    auditFlag: state ? '3' : '1',
    cgData,
    ...pricesOf(cgData),
    zbData: JSON.stringify({ riskSelectList, qualitySelectList, materialSelectList, nkFeeList }),
    ...Object.assign({}, receiver, ...reached),
  }
}

/** The last digit is the state. A project's go to its service provider, a won bid's to the project group. */
export function createBuyOrders(standIn: StandIn) {
  const { name, user } = partyNamed(standIn, { type: '1', typeId: 701 })!
  const provider = {
    receiveType: '1',
    receiveTypeId: 701,
    receiveTypeName: name,
    receiveContactWay: user.phonenumber,
  }
  const won = bidOrderNamed(standIn, 407)!
  const director = personOf(standIn, projectNamed(standIn, won.projectId)!.directorId)!.user
  const group = {
    source: '2',
    bidId: won.id,
    receiveType: '3',
    receiveTypeId: director.userId,
    receiveTypeName: director.nickName,
    receiveContactWay: director.phonenumber,
  }
  // Gives ids 500 to 507 and 510 to 517. Both blocks must start at a multiple of ten, because
  // order() reads the state from the last digit.
  for (let state = 0; state < 8; state++) {
    standIn.buyOrders.push(order(standIn, 500 + state, 408, provider))
    standIn.buyOrders.push(order(standIn, 510 + state, won.projectId!, group))
  }
}
