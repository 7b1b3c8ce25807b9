import {
  addBusDesignOrder,
  buildOrderCode,
  editOrder,
  getAllCategory,
  getBusDesignOrder,
  getDesignServiceMoreList,
  getMaterialList,
  getOrderExtendInfo,
  getOrderList,
  getTeamInfoVo,
  type DesignCategory,
  type DesignChoice,
  type DesignCost,
  type DesignOption,
  type SentDesignOrder,
  type TimedDesignService,
} from '@/api/designAppApi'
import type { DesignOrder, DesignQueue } from '@/api/designOrderApi'
import { handleTree } from '@/utils/format'
import type { Id } from '@/utils/path'
import { warnUnlessReported } from '@/utils/reported'
import { isForArea, priceChoice, serviceAmount, type Tier } from './pricing'

export interface CategoryNode extends DesignCategory {
  children?: CategoryNode[]
}

/** A first-level category, with what the order names of it. */
export interface ChosenCategory extends CategoryNode {
  choice: DesignChoice
}

/** A design order with all that there is to choose, as its form and its details show it. */
interface DesignSheet {
  order: DesignOrder
  queue: DesignQueue
  categories: ChosenCategory[]
  services: TimedDesignService[]
}

/** A new order has its code and its project group from the start; it can be filled in without them. */
async function newOrder(): Promise<DesignOrder> {
  const [code, team] = await Promise.allSettled([buildOrderCode(), getTeamInfoVo()])
  const { name, concatName, concatPhone } = (team.status === 'fulfilled' && team.value.data) || {}
  return {
    id: '',
    code: code.status === 'fulfilled' ? code.value.data : '',
    projectTeamName: name,
    projectContactName: concatName,
    projectContactTel: concatPhone,
  }
}

interface SheetOptions {
  price: (choice: DesignChoice) => DesignChoice
  /** Leaves out the categories and services that the order does not name. */
  onlyOrdered?: boolean
}

/** The order comes first: nothing else is asked for one that cannot be read. */
export async function loadSheet(orderId: string | undefined, { price, onlyOrdered }: SheetOptions) {
  const order = orderId ? await recordOf(getBusDesignOrder(orderId)) : await newOrder()
  const [queue, nodes, catalogue] = await Promise.all([
    getOrderExtendInfo().then(
      ({ data }) => data ?? {},
      () => ({}),
    ),
    getAllCategory(),
    getDesignServiceMoreList(),
  ])

  const options = order.designedList ?? []
  const categories = handleTree(
    (nodes.data ?? []).map(({ id, pid, name }): CategoryNode => ({ id, pid, name })),
    'id',
    'pid',
  ).map((root): ChosenCategory => {
    const stored = options.filter(({ oneLvId }) => sameCode(oneLvId, root.id))
    // Each is stored with the area of its category, which may yet become another.
    const selectedOptions = stored.map(({ area: _, ...option }) => option)
    return { ...root, choice: price({ area: stored[0]?.area ?? '', selectedOptions }) }
  })

  const services = (catalogue.data ?? []).map((service) => {
    const stored = (order.busDesignOrderServiceMoreList ?? []).filter(({ serviceMoreId }) =>
      sameCode(serviceMoreId, service.id),
    )
    const ordered = stored.length === 1 ? stored[0] : undefined
    return {
      isOrdered: Boolean(ordered),
      service: { ...service, startTime: ordered?.startTime, endTime: ordered?.endTime },
    }
  })

  const sheet: DesignSheet = {
    order,
    queue,
    categories:
      onlyOrdered && options.length
        ? categories.filter(({ choice }) => choice.selectedOptions.length)
        : categories,
    services: services.filter(({ isOrdered }) => isOrdered || !onlyOrdered).map(({ service }) => service),
  }
  return sheet
}

/** What the catalogue charges today for each option, by its id; nothing for one that it does not tell of. */
export async function ratesToday({ selectedOptions }: DesignChoice) {
  const rates = new Map<Id, DesignCost[]>()
  const ask = async ({ id }: DesignOption) => {
    const { data } = await getMaterialList(id)
    if (data?.busDesignCategoryCostList?.length) rates.set(id, data.busDesignCategoryCostList)
  }
  await Promise.all(selectedOptions.map((option) => ask(option).catch(warnUnlessReported)))
  return rates
}

/** A stored urgent order has its urgent rates alone, and may yet become a normal one, at the rates of today. */
export async function findNormalRates(choice: DesignChoice): Promise<DesignChoice> {
  const isMeant = isForArea(choice.area)
  const today = await ratesToday(choice)
  const selectedOptions = choice.selectedOptions.map((option) => {
    const normal = today.get(option.id)?.filter(isMeant) ?? []
    const costs = option.busDesignCategoryCostList?.filter(isMeant).map((urgent, index) => ({
      ...urgent,
      ugtCost: urgent.cost,
      cost: normal[index]?.cost ?? urgent.cost,
    }))
    return { ...option, busDesignCategoryCostList: costs }
  })
  return priceChoice({ ...choice, selectedOptions })
}

/** What no order goes out without, as the messages call it. */
export const requiredTexts = {
  name: '设计项目名称',
  address: '设计项目地址',
  buildContent: '主要施工内容',
  mainData: '现场主要数据内容',
}

/** The order as its form sends it. */
export function sentOrder(
  { order, categories, services }: DesignSheet,
  totalPrice: number,
  tier: Tier,
): SentDesignOrder {
  const { code, name, address, buildContent, mainData, expectCompleteTime, type, status } = order
  return {
    code,
    name,
    address,
    buildContent,
    mainData,
    expectCompleteTime,
    type,
    status,
    totalPrice,
    designedList: categories
      .map(({ choice }) => choice)
      .filter(({ selectedOptions }) => selectedOptions.length),
    busDesignOrderServiceMoreList: services.map((service) => ({
      ...service,
      totalPrice: serviceAmount(service, tier),
    })),
  }
}

/** Sends the order of a form: a new one, or the one that the form was opened with. */
export function useOrderSending(orderId?: string) {
  const addOnce = useAddOnce(
    'design order',
    'id',
    () => getOrderList({}),
    ({ code }) => `设计单${code}`,
  )
  return async (order: SentDesignOrder) => {
    if (orderId) await editOrder({ ...order, id: orderId })
    else {
      const { name, address, buildContent, mainData } = order
      await addOnce({ name, address, buildContent, mainData }, () => addBusDesignOrder(order))
    }
    toast(orderId ? '修改成功' : '新增成功')
  }
}
