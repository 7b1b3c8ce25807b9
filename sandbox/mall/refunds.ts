import type { OpSale } from '@/api/opSaleApi'
import type { Account } from '../accounts'
import { withdraw } from '../approvals'
import { settlePaid } from '../contracts/handOvers'
import { openAmount } from '../contracts/orders'
import { actsForGroup, isOfGroup, projectGroupOf, regionOf } from '../departments'
import { cents, total } from '../money'
import { addPenaltyBill } from '../operations/penaltyBills'
import { readCalls } from '../records'
import { callOff, worksFor } from '../site/spotOrders'
import { body, happensLater, ok, refuse, type StandIn } from '../standIn'
import type { Sale } from './afterPurchase'
import { seesSubOrder, subOrderNamed, subOrderRecord, type SubOrder } from './orders'
import { isRefused, moneyPriceOf, refundShare, refundsOf, returnable, returnableGoods } from './returnedGoods'

const projectOf = ({ projects }: StandIn, subOrder: SubOrder) =>
  projects.find(({ opOrderSubId }) => opOrderSubId === subOrder.id)

/** Nobody is sent with goods that have all been paid back before the work began. */
function dropReturned(standIn: StandIn, subOrder: SubOrder) {
  const isAllBack =
    returnableGoods(standIn, subOrder).every(({ id }) => !returnable(standIn, subOrder, id)) &&
    refundsOf(standIn, subOrder).every(({ status }) => Number(status) > 3)
  if (!['4', '5'].includes(subOrder.status) || !isAllBack) return
  withdraw(standIn, subOrder)
  Object.assign(subOrder, { status: '8', state: '' })
  const project = projectOf(standIn, subOrder)
  if (project) callOff(standIn, project)
}

/** Refunds on their way: the project group says what they cost, the customer agrees, the region decides. */
export function refundCalls(standIn: StandIn) {
  const { app, mall } = standIn
  const resource = '/opproduct/opsale'
  const subOrderOf = ({ subOrderId }: Sale) => subOrderNamed(standIn, subOrderId)!

  /** Whose a refund is. Where its order has not been allocated that far, whoever could still get it may take it on. */
  function departmentsFor(sale: Sale, account: Account) {
    const own = regionOf(account)
    const { regionDeptId = own, areaDeptId } = subOrderOf(sale)
    return {
      regionDeptId,
      areaDeptId: areaDeptId ?? (regionDeptId === own ? projectGroupOf(account) : undefined),
    }
  }

  const reviews = (sale: Sale, account: Account) => {
    const departments = departmentsFor(sale, account)
    if (isRefused(sale)) return false
    return sale.status === '1'
      ? actsForGroup(departments, account)
      : sale.status === '3' && account.roles.includes('region') && isOfGroup(departments, account)
  }

  const { find } = readCalls(standIn, resource, mall.sales, {
    owns: (sale, account) =>
      seesSubOrder(standIn, subOrderOf(sale), account) || isOfGroup(departmentsFor(sale, account), account),
    join(sale, account) {
      const opOrderSub = subOrderRecord(standIn, subOrderOf(sale))
      const { customerContactsName, customerContactsPhone } = opOrderSub
      return {
        ...sale,
        opOrderSub,
        customerContactsName,
        customerContactsPhone,
        displayBoolean: reviews(sale, account),
      }
    },
  })

  /** The goods that are given back, each with the service that belongs to it. */
  const servicesOf = (sale: Sale) => {
    const goods = returnableGoods(standIn, subOrderOf(sale))
    return sale.opSaleDetailList.map(({ orderSubDetailId, refundNumber }, index) => {
      const {
        brandName,
        model,
        materialName,
        saleCost = 0,
      } = goods.find(({ id }) => id === orderSubDetailId)!
      return {
        id: 10 * sale.id + index,
        brandName,
        model,
        materialName,
        saleCost,
        serviceNumber: refundNumber,
        servicePrice: sale.servicePrices?.[index] ?? 0,
      }
    })
  }
  app.get('/opproduct/opsaleservicedetail/list', (c) => {
    const sale = find(c, c.req.query('saleId'))
    const rows = sale ? servicesOf(sale) : []
    return ok(c, { rows, total: rows.length })
  })

  /** What was paid for goods at this price: of an order with bills only what goes beyond the rest of its price. */
  function paidFor(subOrder: SubOrder, price: number) {
    const project = projectOf(standIn, subOrder)
    if (!project) return subOrder.settleStatus === '2' ? price : 0
    return Math.max(0, cents(price - openAmount(standIn, project)))
  }

  /** The customer gets back what was paid, without the service and the penalty. */
  function balance(sale: Sale) {
    const { breakContractPrice = 0, servicePrice = 0 } = sale
    const subOrder = subOrderOf(sale)
    const moneyPrice = refundShare(standIn, sale, moneyPriceOf(standIn, subOrder))
    const paidBack = paidFor(subOrder, moneyPrice)
    const rest = cents(paidBack - breakContractPrice - servicePrice)
    const amounts = { actualRefundPrice: Math.max(0, rest), owedPrice: Math.max(0, -rest) }
    Object.assign(sale, { moneyPrice, paidBack, ...amounts })
  }

  /** What a refund comes to; there is a penalty if work was due when the customer asked for it. */
  function settle(sale: Sale) {
    const { payPrice } = subOrderRecord(standIn, subOrderOf(sale))
    const penalty = sale.orderStatus === '5' ? refundShare(standIn, sale, payPrice) * 0.05 : 0
    const fees = JSON.parse(sale.serviceFeeDetails || '[]') as { totalPrice: unknown }[]
    const services = [...(sale.servicePrices ?? []), ...fees.map(({ totalPrice }) => Number(totalPrice))]
    Object.assign(sale, {
      breakContractPrice: cents(penalty),
      servicePrice: Math.max(0, total(services)),
    })
    balance(sale)
  }

  /** The region has agreed: the order comes to less, and what was paid since the review goes back, too. */
  function takeBack(sale: Sale) {
    balance(sale)
    const project = projectOf(standIn, subOrderOf(sale))
    if (project) sale.takenFrom = worksFor(standIn, project)
    sale.status = '4'
    if (project) settlePaid(standIn, project)
  }

  app.put(resource, async (c) => {
    const sent = await body<OpSale>(c)
    const sale = find(c, sent.id)
    if (!sale || !reviews(sale, c.get('account'))) return refuse(c, '当前状态不能审核')
    const side = sale.status === '1' ? 'project' : 'manager'
    const decision = sent[`${side}IsAgree`]
    if (!['0', '1'].includes(String(decision))) return refuse(c, '请选择是否同意')
    if (decision === '1' && !sent[`${side}RejectReason`]) return refuse(c, '请填写拒绝理由')
    for (const field of ['IsAgree', 'RejectReason', ...[1, 2, 3, 4, 5].map((n) => `RejectPic0${n}`)])
      Object.assign(sale, { [side + field]: sent[`${side}${field}` as keyof OpSale] })

    if (decision === '1') {
      // Nothing is paid back, and nothing kept.
      Object.assign(sale, { breakContractPrice: 0, servicePrice: 0, actualRefundPrice: 0, owedPrice: 0 })
    } else if (side === 'project') {
      sale.serviceFeeDetails = sent.serviceFeeDetails
      sale.servicePrices = sent.opSaleServiceDetailList?.map(({ servicePrice }) => Number(servicePrice) || 0)
      settle(sale)
      sale.status = '2'
    } else {
      takeBack(sale)
      happensLater(() => (sale.status = '5'))
      dropReturned(standIn, subOrderOf(sale))
      const { owedPrice } = sale
      if (owedPrice)
        addPenaltyBill(standIn, { orderId: subOrderOf(sale).orderId, breakContractPrice: owedPrice })
    }
    return ok(c)
  })

  // The customer agrees to the amounts.
  app.put('/app/editOpSale', async (c) => {
    const sale = find(c, (await body<OpSale>(c)).id)
    if (
      sale?.status !== '2' ||
      subOrderRecord(standIn, subOrderOf(sale)).sysUserId !== c.get('account').user.userId
    )
      return refuse(c, '当前状态不能确认')
    sale.status = '3'
    return ok(c)
  })
}
