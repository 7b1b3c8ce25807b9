/*
 * Takes a party's contract from draft to both signatures and then bills it. A posted form is kept
 * in memory with its document; a change of the order attaches it once total and instalments agree
 * with the order's amount. The status then moves from '1' to '2' by the contracts department, to
 * '3' with the party's signed copy and to '4' with the platform's. That last step turns the agreed
 * instalments into bills, and a refused step leaves the order as it was.
 */
import type { Account } from '../accounts'
import { actsForGroup } from '../departments'
import { documentOf, labelled } from '../files'
import { cents, total } from '../money'
import { projectNamed } from '../projects/projects'
import { readCalls, type StoredRecord } from '../records'
import { body, data, ok, refuse, same, type StandIn } from '../standIn'
import { billPartyOrder } from './downstreamBills'
import { isOfOrderedParty, partyOrderRecord, seesPartyOrder, type PartyOrder } from './orders'
import { instalmentsOf, type Instalment } from './payments'

const isContractsDepartment = ({ roles }: Account) => roles.includes('finance_affairs')

/**
 * One row of the payment form. Numbers may come as text or be null, so they are converted before
 * use.
 */
interface Stage {
  stages: string | null
  condition: string | null
  money: string | number | null
  proportion: string | number | null
}

/**
 * A missing or empty field means no stages; text that is not JSON throws.
 */
const stagesOf = (contract?: StoredRecord) => JSON.parse(String(contract?.paymentMethod || '[]')) as Stage[]

/**
 * The instalments of a contract; one over everything where it names none. Each brings its amount, or else its share; the
 * one that completes the whole, or names neither, brings what is left.
 */
function agreedInstalments(contractAmount: number, contract?: StoredRecord): Instalment[] {
  const stages = stagesOf(contract)
  if (!stages.length) return instalmentsOf(contractAmount, 1)
  // Of 1000 with shares of 30, 30 and 40, the first two bring 300 each and the last takes the
  // remaining 400, so rounding leaves no gap.
  let left = contractAmount
  let percentLeft = 100
  return stages
    .map(({ stages: name, condition, money, proportion }, index) => {
      // '30%' and 30 both read as 30; null or plain words give 0, which counts as no share.
      const percent = Number.parseFloat(String(proportion)) || 0
      // Tidied each time, since the comparison with 0 below is exact and floating-point
      // subtraction can leave a trace.
      percentLeft = cents(percentLeft - percent)
      const share = percent && percentLeft !== 0 ? cents((contractAmount * percent) / 100) : left
      // An amount of 0, null or unreadable text falls back to the share.
      const agreedMoney = cents(Number(money)) || share
      // Named amounts lower it too: after 200 of 1000, a stage with neither gets 800, and another
      // one after it gets 0 and is filtered out.
      left = cents(left - agreedMoney)
      return {
        contractPaymentNo: name || `第${index + 1}批`,
        contractPaymentExplain: condition ?? '',
        scontractPaymentCale: percent ? `${percent}%` : '',
        agreedMoney,
        ctOrderAccountFinances: [],
      }
    })
    .filter(({ agreedMoney }) => agreedMoney > 0)
}

/** Where a contract promises another sum than its order is awarded for. */
function contradiction({ contractAmount }: PartyOrder, contract: StoredRecord) {
  // A contract that leaves its total out passes; an empty text counts as 0.
  if (Number(contract.totalContractPriceNum ?? contractAmount) !== contractAmount)
    return `合同总价与订单金额${contractAmount}元不符`
  const instalments = agreedInstalments(contractAmount, contract)
  const billed = total(instalments.map(({ agreedMoney }) => agreedMoney))
  // Shares typed as 0.3 and 0.7 bring 3 and 7 of 1000, together 10, and are refused here. Without
  // an objection the answer is undefined.
  if (billed !== contractAmount)
    return `各期付款合计${billed}元，应等于合同总价${contractAmount}元。付款比例请填百分数，如30%填30`
}

const titles: Record<string, string> = {
  1: '材料设备采购及安装合同',
  2: '材料设备采购合同',
  3: '分包商施工合同',
}

/** The contract as a document, with what its form asks for first and the instalments. */
function contractDocument(contract: StoredRecord) {
  const lines = labelled(contract, {
    合同编号: 'code',
    甲方: 'partyA',
    乙方: 'partyB',
    项目名称: 'projectName',
    项目地址: 'projectAddress',
    合同总价: 'totalContractPriceNum',
    合同订立时间: 'contractTime',
    合同订立地点: 'contractAddress',
    甲方代表: 'aRepresent',
    乙方代表: 'bRepresent',
  })
  const payments = stagesOf(contract).map(
    ({ stages, condition, money, proportion }) =>
      `付款：${[stages, condition, money || proportion].filter(Boolean).join('，')}`,
  )
  return documentOf(titles[String(contract.type)] ?? '合同', [...lines, ...payments])
}

/** The contracts with the parties, from the draft to both signatures. */
export function signingCalls(standIn: StandIn) {
  const { app } = standIn
  const { partyOrders } = standIn.contracts
  // Only appended to, so its length gives each form a new number, starting at 6001.
  const contracts: (StoredRecord & { id: number; url: string })[] = []

  const { find } = readCalls(standIn, '/contract/ctxyorder', partyOrders, {
    owns: (order, account) => seesPartyOrder(standIn, order, account),
    join: (order, account) => partyOrderRecord(standIn, order, account),
  })

  app.get('/opproduct/procurement/getParamConfig', (c) => data(c, '上海Velmora场所服务有限公司'))
  app.post('/contract/ctxysigncontract/getPdf', async (c) => data(c, contractDocument(await body(c))))
  app.post('/contract/ctxysigncontract', async (c) => {
    const sent = await body(c)
    const url = contractDocument(sent)
    const id = 6001 + contracts.length
    // id and url come last, so nothing sent under these names replaces them.
    contracts.push({ ...sent, id, url })
    return data(c, { id, url })
  })

  app.put('/contract/ctxyorder', async (c) => {
    const sent = await body<PartyOrder>(c)
    const order = find(c, sent.id)
    if (!order) return refuse(c, '订单不存在')
    const account = c.get('account')
    const isGroup = actsForGroup(projectNamed(standIn, order.projectId)!, account)
    const isDepartment = isContractsDepartment(account)

    // Without a status sent the order stays where it is: '1-1' attaches or replaces a contract,
    // '1-2' attaches one and moves on.
    const step = `${order.status}-${sent.status ?? order.status}`
    if (step === '1-1' || step === '1-2') {
      const isOpen = ['1', '5'].includes(order.state)
      if (!isOpen || (step === '1-2' && order.signContractUrl)) return refuse(c, '当前状态不能操作')
      if (step === '1-1' ? !isGroup : !isDepartment) return refuse(c, '没有权限操作该订单')
      const contract = contracts.find(({ id }) => same(id, sent.signContractId))
      if (!contract) return refuse(c, '合同不存在')
      // Checked before attaching, because billing later relies on this contract without checking
      // again.
      const refused = contradiction(order, contract)
      if (refused) return refuse(c, refused)
      Object.assign(order, {
        signContractId: contract.id,
        signContractUrl: contract.url,
        ctXySignContract: contract,
      })
    } else if (step === '2-3') {
      if (!isDepartment && !isOfOrderedParty(standIn, order, account)) return refuse(c, '没有权限操作该订单')
      if (!sent.xySignContractUrl) return refuse(c, '合同不能为空')
      order.xySignContractUrl = sent.xySignContractUrl
    } else if (step === '3-4') {
      if (!isDepartment) return refuse(c, '请等待平台签约')
      if (!sent.gsSignContractUrl) return refuse(c, '合同不能为空')
      order.gsSignContractUrl = sent.gsSignContractUrl
      // Runs once for an order: its status leaves '3' right after, and no step here leads back.
      billPartyOrder(standIn, order, agreedInstalments(order.contractAmount, order.ctXySignContract))
    } else {
      return refuse(c, '当前状态不能操作')
    }
    order.status = sent.status ?? order.status
    return ok(c)
  })
}
