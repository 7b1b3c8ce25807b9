import {
  addBusDesignOrder,
  buildOrderCode,
  editOrder,
  getAllCategory,
  getBusDesignOrder,
  getDesignServiceMoreList,
  getMaterialList,
  getOrderList,
  getTeamInfoVo,
  type DesignCategory,
  type DesignChoice,
  type DesignCost,
  type DesignOption,
  type SentDesignOrder,
  type TimedDesignService,
} from '@/api/designAppApi'
import type { DesignOrder } from '@/api/designOrderApi'
import { handleTree } from '@/utils/format'
import type { Id } from '@/utils/path'
import { warnUnlessReported } from '@/utils/reported'
import { isForArea, priceChoice, serviceAmount, tierOf, totalOf, type Tier } from './pricing'

export interface CategoryNode extends DesignCategory {
  children?: CategoryNode[]
}

/** A first-level category, with what the order names of it. */
export interface ChosenCategory extends CategoryNode {
  choice: DesignChoice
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
  /** Prices what the order names of a category. */
  price: (choice: DesignChoice, order: DesignOrder) => DesignChoice | Promise<DesignChoice>
  /** The figures that count: those of the order's type, unless given. */
  tier?: Tier
  /** Leaves out the categories and services that the order does not name. */
  onlyOrdered?: boolean
}

/**
 * A design order, and the categories and services that there are to choose. The order comes first: nothing else is asked
 * for one that cannot be read. It has no total, and cannot be sent, as long as something is missing that it may name.
 */
export function useSheet(orderId: string | undefined, { price, tier, onlyOrdered }: SheetOptions) {
  const order = useContent(async (): Promise<DesignOrder> => {
    const loaded = orderId ? await recordOf(getBusDesignOrder(orderId)) : await newOrder()
    return { ...loaded, type: sameCode(loaded.type, 2) ? 2 : 1 }
  })

  /** As it was loaded: a form changes the other one. */
  let stored: DesignOrder | undefined

  const categories = useContent(async () => {
    const nodes = stored && (await getAllCategory()).data
    if (!stored || !nodes) return
    const loaded = await chosenIn(nodes, stored, price)
    return onlyOrdered && stored.designedList?.length
      ? loaded.filter(({ choice }) => choice.selectedOptions.length)
      : loaded
  })

  const services = useContent(async () => {
    const catalogue = stored && (await getDesignServiceMoreList()).data
    return catalogue?.flatMap((service): TimedDesignService[] => {
      const rows = (stored!.busDesignOrderServiceMoreList ?? []).filter(({ serviceMoreId }) =>
        sameCode(serviceMoreId, service.id),
      )
      const ordered = rows.length === 1 ? rows[0] : undefined
      if (onlyOrdered && !ordered) return []
      return [{ ...service, startTime: ordered?.startTime, endTime: ordered?.endTime }]
    })
  })

  watch(
    () => order.value,
    (loaded) => {
      stored = loaded && { ...loaded }
      void categories.load()
      void services.load()
    },
  )

  const total = computed(() => {
    if (orderId && !(categories.value && services.value)) return undefined
    const choices = (categories.value ?? []).map(({ choice }) => choice)
    return totalOf(choices, services.value ?? [], tier ?? tierOf(order.value?.type))
  })

  return { order, categories, services, total }
}

/** The first-level categories, each with what the order names of it. */
function chosenIn(nodes: DesignCategory[], order: DesignOrder, price: SheetOptions['price']) {
  const roots = handleTree(
    nodes.map(({ id, pid, name }): CategoryNode => ({ id, pid, name })),
    'id',
    'pid',
  )
  return Promise.all(
    roots.map(async (root): Promise<ChosenCategory> => {
      const stored = (order.designedList ?? []).filter(({ oneLvId }) => sameCode(oneLvId, root.id))
      // Each is stored with the area of its category, which may yet become another.
      const selectedOptions = stored.map(({ area: _, ...option }) => option)
      return { ...root, choice: await price({ area: stored[0]?.area ?? '', selectedOptions }, order) }
    }),
  )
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
  { categories, services, total }: ReturnType<typeof useSheet>,
  order: DesignOrder,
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
    totalPrice: total.value!,
    designedList: (categories.value ?? [])
      .map(({ choice }) => choice)
      .filter(({ selectedOptions }) => selectedOptions.length),
    busDesignOrderServiceMoreList: (services.value ?? []).map((service) => ({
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
