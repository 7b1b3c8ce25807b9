/*
 * Prices inquiries: a project group collects lines in an item and offers it to the approvers, and
 * an agreed quote becomes either goods in the mall's cart or a project. Items live in an array
 * inside quoteCalls and are created by itemOf at first use. summed works out the totals anew on
 * each read, so the item itself never holds them. handleNode controls the flow: '1' is open for
 * changes, '2' is with the approvers, '5' is released. The inquiry routes supply the lookups and
 * receive isApprover in return.
 */
import type { QuoteItem, QuoteLine } from '@/api/serviceOrderItemApi'
import { isOfProjectGroups, type Account } from '../accounts'
import { approvalCalls } from '../approvals'
import { addressNamed, fullAddress } from '../mall/addresses'
import { addQuotedGoods } from '../mall/cart'
import { quotedFees } from '../costTree/fees'
import { cents, total } from '../money'
import { selectionsFor } from '../projects/controls'
import type { NewProject } from '../projects/projects'
import type { Inquiry } from './inquiries'
import { steps } from './progress'
import { body, data, now, ok, refuse, same, type Call, type StandIn } from '../standIn'

interface Item extends QuoteItem {
  taxRate: number
  materialList: QuoteLine[]
}

type SampleLine = [
  professionLabel: string,
  materialNo: string,
  materialName: string,
  productName: string,
  brandAndModel: string,
  unit: string,
  prices: [main: number, auxiliary: number, labour: number],
  materialCount: number,
]

/** What has been priced already, by the names of the inquiries. */
const samples: Record<string, SampleLine[]> = {
  茶水间翻新: [
    ['给排水', '0501', '水槽改造', '双槽不锈钢水槽', '欧琳 S8120', '套', [680, 75, 160], 1],
    ['装饰装修', '0112', '柜体工程', '防潮定制地柜', '美居 MJ-60', '米', [860, 90, 180], 3.6],
  ],
  前台改造: [
    ['装饰装修', '0120', '前台定制', '岩板接待台', '石韵 SY-24', '套', [9800, 600, 1800], 1],
    ['强电', '0203', '照明工程', '线性氛围灯', '朗明 LM-X12', '米', [65, 12.5, 30], 24],
  ],
  开放办公区焕新: [
    ['装饰装修', '0131', '地面工程', '方块地毯', '织锦 C118', '平方', [62.8, 6.4, 14], 860],
    ['装饰装修', '0105', '墙面工程', '净味乳胶漆两遍', '净居 哑光白', '平方', [12.6, 4.8, 16], 1240],
    ['强电', '0203', '照明工程', 'LED平板灯', '朗明 LM-P36', '盏', [106, 8.5, 35], 126],
  ],
  洗地机采购: [['装饰装修', 'SC-50', '清洁设备', '手推式洗地机', '洁驰 JC-530', '台', [9600, 0, 200], 2]],
  泵房改造: [
    ['给排水', '0510', '泵组更换', '变频增压泵组', '南泉 NQ-2X', '组', [38600, 1800, 5200], 1],
    ['给排水', '0516', '管道保温', '橡塑保温管', '恒暖 HN-25', '米', [26, 6, 15], 320],
  ],
}

/** Each item numbers its own lines. */
const nextLine = (itemId: number, lines: QuoteLine[]) =>
  1 + Math.max(100 * itemId, ...lines.map(({ materialId }) => Number(materialId)))

/**
 * Line numbers contain the item's: item 3003 has 300301 and 300302, and nextLine continues with
 * 300303. itemWith searches all items by the line number alone, so the numbers have to stay
 * distinct across items, which holds up to 100 lines each.
 */
export const sampleLines = (itemId: number, lines: SampleLine[]) =>
  lines.map((line, index) => ({ materialId: 100 * itemId + index + 1, ...sampleLine(line) }))

function sampleLine(line: SampleLine) {
  const [professionLabel, materialNo, materialName, productName, brandAndModel, unit, prices, count] = line
  const [materialBrand, materialModel] = brandAndModel.split(' ')
  const [price, auxiliaryPrice, artificialPrice] = prices
  // Each sale price is the cost plus a quarter. The cabinet line costs 860 + 90 + 180 = 1130 and
  // sells at 1075 + 112.5 + 225 = 1412.5; times 3.6 that makes 4068 and 5085.
  const [salePrice, saleAuxiliaryPrice, saleArtificialPrice] = prices.map((cost) => cents(cost * 1.25))
  const totalPrice = cents(price + auxiliaryPrice + artificialPrice)
  const saleTotalPrice = cents(salePrice! + saleAuxiliaryPrice! + saleArtificialPrice!)
  return {
    sourceType: 3,
    professionLabel,
    materialNo,
    materialName,
    productName,
    materialBrand,
    materialModel,
    unit,
    price,
    auxiliaryPrice,
    artificialPrice,
    totalPrice,
    materialCount: count,
    salePrice,
    saleAuxiliaryPrice,
    saleArtificialPrice,
    saleTotalPrice,
    allPrice: cents(totalPrice * count),
    saleAllPrice: cents(saleTotalPrice * count),
  }
}

/** The item with what its lines add up to. */
export function summed(item: Item) {
  // A line without a readable amount counts as 0, so it cannot turn the sum into NaN.
  const sum = (field: 'allPrice' | 'saleAllPrice', lines = item.materialList) =>
    total(lines.map((line) => Number(line[field]) || 0))
  const [allPrice, saleAllPrice] = [sum('allPrice'), sum('saleAllPrice')]
  const taxes = cents((saleAllPrice * item.taxRate) / 100)
  const professions = new Set(item.materialList.map(({ professionLabel }) => professionLabel))
  // For the floor scrubbers, 19600 cost and 24500 sale at 9 percent give 2205 tax, 26705 with tax
  // and a profitRate of 0.2, which is a share of the sale price. Without sales the rate is 0
  // rather than the result of a division by zero.
  return {
    ...item,
    allPrice,
    saleAllPrice,
    taxes,
    priceIncludingTax: cents(saleAllPrice + taxes),
    profitRate: saleAllPrice ? Number(((saleAllPrice - allPrice) / saleAllPrice).toFixed(4)) : 0,
    summaryItemMaterial: [...professions].map((professionLabel) => ({
      professionLabel,
      saleAllPrice: sum(
        'saleAllPrice',
        item.materialList.filter((line) => line.professionLabel === professionLabel),
      ),
    })),
  }
}

export type SetUp = (project: NewProject) => void

/** Goods are ordered in the mall; everything else is work, for which a project is set up. */
const isForGoods = ({ productList, orderCategory }: Inquiry) =>
  Boolean(productList) || Number(orderCategory) === 4

function projectFor(standIn: StandIn, inquiry: Inquiry, quote: ReturnType<typeof summed>): NewProject {
  const { orderId, orderCategory, demand = '', addressId, serviceTime, duration } = inquiry
  const startTime = String(serviceTime).slice(0, 10)
  const end = new Date(startTime)
  // Calculated in UTC throughout, because a plain date is parsed as UTC midnight and toISOString
  // prints UTC; local setters could move the day. 2027-01-05 with a duration of 12 ends on
  // 2027-01-17, and a missing duration counts as one day.
  end.setUTCDate(end.getUTCDate() + (Number(duration) || 1))
  const project: NewProject = {
    inquiryId: orderId,
    projectName: inquiry.orderName || demand.slice(0, 20),
    projectType: Number(orderCategory) === 2 ? '0' : '1',
    customerId: Number(inquiry.customerId),
    regionDeptId: Number(inquiry.regionDeptId),
    areaDeptId: Number(inquiry.areaDeptId),
    directorId: Number(inquiry.directorId),
    address: fullAddress(addressNamed(standIn, addressId)),
    contractAmount: quote.priceIncludingTax,
    taxRate: quote.taxRate,
    startTime,
    endTime: end.toISOString().slice(0, 10),
  }
  return { ...project, selections: selectionsFor(project, quotedFees(project.projectName, quote)) }
}

interface Inquiries {
  /** Has a project set up for the work of an agreed quote. */
  setUp: SetUp
  find: (c: Call, orderId: unknown) => Inquiry | undefined
  /** Whether the inquiry has been given to the user's project group. */
  isWith: (inquiry: Inquiry, account: Account) => boolean
  /** The customer, and the director who quotes. */
  partiesOf: (inquiry: Inquiry) => Pick<QuoteItem, 'name' | 'offerBy' | 'offerPhone'>
}

/** The quotes of inquiries: what a project group puts together, and the way to the customer over its approvers. */
export function quoteCalls(standIn: StandIn, { setUp, find, isWith, partiesOf }: Inquiries) {
  const { app, inquiries } = standIn
  const items: Item[] = []

  /** The quote begins when a project group has got the inquiry. */
  function itemOf(inquiry: Inquiry) {
    // Returns the same object each time, so changes made through it persist. Without a group there
    // is no quote yet and the result is undefined. The parties and the offer time are set at the
    // first call, and the prepared lines are found by orderName, or else the list starts empty.
    const { orderId, orderName = '', areaDeptId } = inquiry
    const known = items.find((item) => item.orderId === orderId)
    if (known || !areaDeptId) return known
    const item = {
      itemId: 3000 + orderId,
      orderId,
      ...partiesOf(inquiry),
      remark: '报价30天内有效',
      offerTime: now(),
      taxRate: 9,
      materialList: sampleLines(3000 + orderId, samples[orderName] ?? []),
    }
    items.push(item)
    return item
  }

  const quoterOf = (inquiry: Inquiry) => {
    const { offerBy, offerPhone } = partiesOf(inquiry)
    return { userName: offerBy, phonenumber: offerPhone }
  }

  // Closes the item for changes as soon as the node leaves '1', so the lines stay as they were
  // offered; a refusal sets '1' again and reopens it.
  const mayQuote = (inquiry: Inquiry, account: Account) =>
    isOfProjectGroups(account) &&
    isWith(inquiry, account) &&
    inquiry.status === '1' &&
    inquiry.handleNode === '1'

  const { sample, isApprover } = approvalCalls(standIn, '/business/service', {
    type: 0,
    rows: inquiries,
    id: 'orderId',
    name: ({ orderName, orderCode }) => `${orderName || orderCode}报价`,
    chain: ['region', 'deputy_manager'],
    // Creates the item if need be, and turns down an offer without lines.
    mayOffer: (inquiry, account) =>
      mayQuote(inquiry, account) && Boolean(itemOf(inquiry)?.materialList.length),
    calls: {
      offer: '/business/service/offerPriceApproval',
      agree: '/business/service/serviceApprovalItemAgree',
      disagree: '/business/service/serviceApprovalItemDisagree',
    },
    onTurn: (inquiry) => void (inquiry.handleNode = '2'),
    // The inquiry is marked as quoted first, then handed on: goods go to the mall, work becomes a
    // project with the price including tax as its contractAmount.
    onApproved(inquiry, { price }) {
      Object.assign(inquiry, { ...steps.quoted, price, baoJiaRen: quoterOf(inquiry) })
      const quote = summed(itemOf(inquiry)!)
      if (isForGoods(inquiry)) addQuotedGoods(standIn, inquiry, quote)
      else setUp(projectFor(standIn, inquiry, quote))
    },
    onRefused: (inquiry) => void (inquiry.handleNode = '1'),
  })

  // Brings the sample inquiries to where their steps say they are. itemOf comes first, so groups
  // still working on a quote get their item, too, before they are skipped. Released ones receive
  // here the price and quoter that onApproved would set.
  for (const inquiry of inquiries) {
    const item = itemOf(inquiry)
    if (!item || inquiry.handleNode === '1') continue
    item.offerTime = '2026-12-21 10:05:00'
    // The price is the sum before tax, and the rate is turned into text below: 0.2 becomes
    // '20.00%'.
    const { saleAllPrice: price, allPrice, profitRate } = summed(item)
    const isReleased = inquiry.handleNode === '5'
    if (isReleased) Object.assign(inquiry, { price, baoJiaRen: quoterOf(inquiry) })
    if (isReleased && isForGoods(inquiry)) addQuotedGoods(standIn, inquiry, summed(item))
    sample(
      inquiry,
      '2026-12-21 10:20:00',
      isReleased ? { region: '1 价格合理', deputy_manager: '1' } : { region: '0' },
      { price, allPrice, profitRate: `${(100 * profitRate).toFixed(2)}%` },
    )
  }

  app.get('/business/serviceorderitem/getServiceOrderItemList/:orderId', (c) => {
    const inquiry = find(c, c.req.param('orderId'))
    if (!inquiry) return refuse(c, '订单不存在')
    // A customer gets an empty list, not a refusal, until the quote is released at node '5'.
    const isHidden = c.get('account').roles.includes('customer') && inquiry.handleNode !== '5'
    const item = isHidden ? undefined : itemOf(inquiry)
    return data(c, item ? [summed(item)] : [])
  })

  /** Runs a change of an item that the user may make now. */
  function change(c: Call, item: Item | undefined, run: (item: Item) => void) {
    // Both checks come before run, which changes the stored item in place. An unknown item and one
    // out of the account's sight get the same answer.
    const inquiry = item && find(c, item.orderId)
    if (!item || !inquiry) return refuse(c, '请从询价单的报价中操作')
    if (!mayQuote(inquiry, c.get('account'))) return refuse(c, '当前状态不能修改报价')
    run(item)
    return ok(c)
  }
  const itemNamed = (wanted: unknown) => items.find(({ itemId }) => same(itemId, wanted))
  const itemWith = (wanted: unknown) =>
    items.find(({ materialList }) => materialList.some((line) => same(line.materialId, wanted)))

  app.post('/business/serviceorderitem/taxRateChange', async (c) => {
    const { itemId, taxRate } = await body<QuoteItem>(c)
    const rate = Number(taxRate)
    // Written as a negated range so that NaN is refused too: both comparisons with it are false.
    if (!(rate >= 0 && rate <= 100)) return refuse(c, '税率应在0到100之间')
    return change(c, itemNamed(itemId), (item) => void (item.taxRate = rate))
  })

  const lines = '/business/serviceorderitemmaterial'
  app.post(`${lines}/addOrderItemMaterial`, async (c) => {
    const line = await body<QuoteLine>(c)
    // The libraries can be opened from the work centre, too, apart from any quote.
    if (!line.itemId) return refuse(c, '请打开询价单的详情，在报价中添加材料')
    // The number is set after the spread, so a materialId sent along has no effect.
    return change(c, itemNamed(line.itemId), ({ itemId, materialList }) =>
      materialList.push({ ...line, materialId: nextLine(Number(itemId), materialList) }),
    )
  })
  app.put(`${lines}/update`, async (c) => {
    const line = await body<QuoteLine>(c)
    // Only the fields sent are overwritten. The line totals are taken from the request, since
    // summed adds allPrice and saleAllPrice as they stand.
    return change(c, itemWith(line.materialId), ({ materialList }) =>
      Object.assign(
        materialList.find(({ materialId }) => same(materialId, line.materialId))!,
        line,
      ),
    )
  })
  app.delete(`${lines}/del/:materialId`, (c) => {
    const wanted = c.req.param('materialId')
    // The path gives text, whereas line numbers are numbers, so the filter compares them as
    // strings.
    return change(c, itemWith(wanted), (item) => {
      item.materialList = item.materialList.filter(({ materialId }) => String(materialId) !== wanted)
    })
  })

  return { isApprover }
}
