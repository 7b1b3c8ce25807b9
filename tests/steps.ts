/*
 * Bundles the longer business procedures into reusable steps, all bound to one server through the
 * call function given to stepsOf. Work flows from a project's approval through its award to the
 * party's contract, and money through bills that are sent, confirmed, invoiced and paid; handing
 * orders down and taking goods back stand beside that. Each request runs under the role whose turn
 * it is, and the next relies on the state it leaves, so they are awaited strictly in order. The
 * small builders inside, mostly named step, fix the address and the id.
 */
import { userIdOf } from '~sandbox/accounts'
import type { startServer, Row } from './server'

const sheet = '/files/sample/quotation.pdf'
const customerBills = '/contract/ctorderaccount'
const partyBills = '/contract/ctxyorderaccounthetong'
const orders = '/opproduct/oporder'

/** What is agreed, signed, billed and paid, each step by whoever takes it. */
export function stepsOf(call: ReturnType<typeof startServer>) {
  // The region comes first and passes on 109; the deputy manager closes the matter and passes
  // nobody. The name must match the pending matter exactly, so callers put it together from the
  // project name and a fixed ending.
  async function managersAgree(name: string, resource: string) {
    await call.agree('region', name, resource, 109)
    await call.agree('deputy_manager', name, resource)
  }

  async function setUpAgreed(projectName: string) {
    await call.agree('region', `${projectName}立项`, '/business/project-gz', 111)
    await call.agree('new_media', `${projectName}立项`, '/business/project-gz')
    // Read after both agreements, so the row returned is that of a project ready for dispatch,
    // with the draftData that award needs. It is undefined if the name is not listed.
    const { data } = await call('project', 'GET /bid/bidorder/project')
    return data.find((one: Row) => one.projectName === projectName)
  }

  /** Sends a project's work out and awards it at a total of its own. */
  async function award(
    { projectId, projectName, draftData }: Row,
    totalPrice: string,
    { as, party, payWay } = { as: 'service', party: { type: '1', typeId: 701 }, payWay: '2' },
  ) {
    // The default for role, party and settlement is one object. A caller who passes their own has
    // to give all three, since nothing is filled in from the default.
    await call('project', 'POST /bid/bidorder/dispatch', {
      projectId,
      projectName,
      zbData: draftData,
      zbdxData: JSON.stringify([party]),
      nodeSelect: '[{"name":"竣工"}]',
    })
    const [sub] = await call.rows(as, `/bid/bidordersub/list?statusType=3&projectName=${projectName}`)
    // The offer agrees with itself: 5000 plus 9 percent tax is 5450. The award below uses
    // totalPrice instead, so the two sums can be told apart afterwards.
    const offer = { id: sub!.id, hzjPrice: 5000, taxRate: 0.09, hbPrice: 5450, qianming: 'data:,' }
    await call(as, 'PUT /bid/bidordersub/callback', offer)
    const evaluation = { id: sub!.bidOrderId, bidOrderSub: sub!.id, totalPrice, payWay, userId: 106 }
    await call('project', 'PUT /bid/bidorder/evaluation', evaluation)
    await managersAgree(`${String(projectName)}定标`, '/bid/bidorder')
  }

  /** Draws up the party's contract and has it signed; answers the order. */
  async function sign({ projectId, projectName }: Row, instalments: object[]) {
    // Inside sign this name hides the address constant orders of the module.
    const orders = await call.rows('project', '/contract/ctxyorder/list?status=1')
    const order = orders.find((one) => one.projectId === projectId)!
    const step = (as: string, change: object) =>
      call(as, 'PUT /contract/ctxyorder', { id: order.id, ...change })
    // The contract is created first because its id has to be entered in the order before that goes
    // for approval.
    const { data } = await call('project', 'POST /contract/ctxysigncontract', {
      type: '3',
      paymentMethod: JSON.stringify(instalments),
    })
    await step('project', { signContractId: data.id })
    await call('project', 'PUT /contract/ctxyorder/offerApproval', { id: order.id, userId: 106 })
    await managersAgree(`${String(projectName)}下游合同`, '/contract/ctxyorder')
    // The party's signed copy comes before the company's; the statuses '3' and '4' follow that
    // order. The order returned is the row read at the start, without these changes.
    await step('service', { status: '3', xySignContractUrl: sheet })
    await step('finance_affairs', { status: '4', gsSignContractUrl: sheet })
    return order
  }

  /** Sends a customer's bill and invoices it. */
  async function invoice(id: number, payType = '2') {
    const step = (as: string, status: string, more: object = {}) =>
      call(as, `PUT ${customerBills}`, { id, status, ...more })
    // The bill passes from the group to the customer, back to the group and on to finance, one
    // status at a time from '2' to '5'. The invoice file goes with the last step.
    await step('project', '2', { projectTeamLatestPayTime: '2027-01-20', payType })
    await step('customer', '3')
    await step('project', '4')
    await step('finance_affairs', '5', { financeInvoiceUrl: sheet })
  }

  /** The customer pays what is open of a bill; answers how much that was. */
  async function pay(id: number) {
    // The answer is a query string, not an object, and holds both the sum and the address of the
    // simulated payment. The prefix /prod-api is cut off because addresses given to call do not
    // carry it.
    const { data } = await call('customer', `GET /aliPay/ct/app/payPageByCtOrderAccount?id=${id}`)
    const order = new URLSearchParams(data)
    await call('customer', `POST ${order.get('simulatedPayUrl')!.replace('/prod-api', '')}`)
    return Number(order.get('total_amount'))
  }

  // Finance confirms the sum it is given, which need not be what pay returned; a caller can
  // therefore confirm only a part.
  const receive = (id: number, financeConfirmMoney: number) =>
    call('finance_affairs', `PUT ${customerBills}`, {
      id,
      status: '7',
      financeConfirmMoney,
      financeConfirmMoneyCertificateUrl: sheet,
    })

  /** A party claims an instalment, which is paid in these parts. */
  async function payParty({ id, contractPaymentNo }: Row, projectName: string, parts: number[]) {
    // The claim has to be made before payOwed can seek approval. The name ends in the instalment's
    // number, so 合同账单2 stands for the second.
    await call('service', `PUT ${partyBills}`, { id, status: '1' })
    await payOwed(partyBills, id, `${projectName}合同账单${String(contractPaymentNo)}`, parts)
  }

  /** What is owed to a party is agreed to, invoiced and paid in these parts. */
  async function payOwed(resource: string, id: number, name: string, parts: number[]) {
    const step = (as: string, status: string, more: object = {}) =>
      call(as, `PUT ${resource}`, { id, status, ...more })
    await call('project', `PUT ${resource}/offerApproval`, { id, userId: 106 })
    await managersAgree(name, resource)
    // The statuses do not rise in order here: the party's invoice sets '7' and the group then sets
    // '4' before finance pays.
    await step('service', '7', { heyueInvoiceUrl: sheet })
    await step('project', '4')
    // One request for each part, all with status '5' and one after another: [300, 200] makes two
    // payments on the same bill.
    for (const financePayMoney of parts)
      await step('finance_affairs', '5', { financePayMoney, financePayMoneyCertificateUrl: sheet })
  }

  /** Hands an order down to a project group. */
  async function allocate(id: number) {
    // The department is sent only where one is given; the last step, to the project group, has
    // none.
    const step = (as: string, to: string, department = {}) =>
      call(as, `POST ${orders}/addAllocationperson`, { id, userId: userIdOf(to), ...department })
    await step('customer_service', 'region', { regionDeptId: 200 })
    await step('region', 'area', { areaDeptId: 201 })
    await step('area', 'project')
  }
  async function agreeAllocation(code: string) {
    // Agreement runs the opposite way to allocate: the area first, naming the region's user, and
    // then the region.
    await call.agree('area', code, orders, userIdOf('region'))
    await call.agree('region', code, orders)
  }

  /** Asks for some of an order's first goods to be taken back. */
  async function askBack(subOrderId: number, refundNumber: number) {
    // The order is read first because the request needs the id of the goods line, not that of the
    // order. Only the first line is used, and an order without goods throws here.
    const { data } = await call('customer', `GET /app/getOrderSubInfo?id=${subOrderId}`)
    const opSaleDetailList = [{ orderSubDetailId: data.orderSubDetailList[0].id, refundNumber }]
    const asked = { subOrderId, remark: '买多了', pic01: 'a.png', opSaleDetailList }
    return (await call('customer', 'POST /app/addOpSale', asked)).data.id as number
  }
  async function agreeBack(id: number) {
    // Continues from the id that askBack returns: the group answers, the customer confirms, then
    // the region answers. The record is read again at the end, so the result shows the state after
    // all three.
    await call('project', 'PUT /opproduct/opsale', { id, projectIsAgree: '0' })
    await call('customer', 'PUT /app/editOpSale', { id })
    await call('region', 'PUT /opproduct/opsale', { id, managerIsAgree: '0' })
    return (await call('customer', `GET /app/getOpSale?id=${id}`)).data
  }

  /** Takes a bill from the group to the receipt of its money; answers the sum. */
  async function payInFull({ id }: Row) {
    // Uses payment type '1' where invoice would default to '2'. The sum that was due is both
    // confirmed by finance and returned, so nothing stays open.
    await invoice(id, '1')
    const due = await pay(id)
    await receive(id, due)
    return due
  }

  return {
    managersAgree,
    setUpAgreed,
    award,
    sign,
    invoice,
    pay,
    receive,
    payInFull,
    payParty,
    payOwed,
    allocate,
    agreeAllocation,
    askBack,
    agreeBack,
  }
}
