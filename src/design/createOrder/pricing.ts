import type {
  DesignChoice,
  DesignCost,
  DesignOption,
  DesignService,
  SentDesignOrder,
  TimedDesignService,
} from '@/api/designAppApi'
import { amount, exact } from '@/utils/format'
import type { Id } from '@/utils/path'

/** Every amount exists twice; the order's type tells which one counts. */
export type Tier = 'price' | 'ugtPrice'
export const tierOf = (type?: Id): Tier => (sameCode(type, 2) ? 'ugtPrice' : 'price')

export const sum = (amounts: (number | undefined)[]) =>
  amounts.reduce<number>((total, one) => total + amount(one), 0)

const priceOf = (costs: DesignCost[]) => ({
  price: exact(sum(costs.map(({ period = 0, cost = 0 }) => period * cost))),
  ugtPrice: exact(sum(costs.map(({ period = 0, ugtCost = 0 }) => period * ugtCost))),
})

/** Whether a rate is for this area; one without bounds is for all above and below. */
export const isForArea =
  (area: string | number) =>
  ({ startArea, endArea }: DesignCost) =>
    Number(area) !== 0 && Number(startArea ?? 0) <= Number(area) && Number(area) < Number(endArea ?? Infinity)

/**
 * Prices a category and its options by their rates for its area; an option without any rates keeps its own price and
 * adds nothing.
 */
export function priceChoice(choice: DesignChoice): DesignChoice {
  const ratesOf = (option: DesignOption) =>
    (option.busDesignCategoryCostList ?? []).filter(isForArea(choice.area))
  return {
    ...choice,
    ...priceOf(choice.selectedOptions.flatMap(ratesOf)),
    selectedOptions: choice.selectedOptions.map((option) =>
      option.busDesignCategoryCostList?.length ? { ...option, ...priceOf(ratesOf(option)) } : option,
    ),
  }
}

/** The options at the prices that the order was placed with. */
export const priceAsStored = (choice: DesignChoice): DesignChoice => ({
  ...choice,
  price: sum(choice.selectedOptions.map(({ price }) => price)),
})

const hour = 3_600_000
const day = 24 * hour

/** Times of records are local and carry no zone: as all are read alike, their distance is right. */
const instant = (time: string) => Date.parse(`${time.slice(0, 10)}T${time.slice(11) || '00:00'}Z`)

type Count = (service: TimedDesignService) => number

/** The whole hours of a service, or its days with the first and the last one. */
export const serviceCount: Count = ({ startTime, endTime, unit }) => {
  if (!startTime || !endTime) return 0
  const whole = (length: number) =>
    Math.floor(instant(endTime) / length) - Math.floor(instant(startTime) / length)
  return sameCode(unit, 2) ? whole(hour) : whole(day) + 1
}

/** The designer's way to count: in days, whichever time comes first; an hour service takes all hours of its days. */
export const roughServiceCount: Count = ({ startTime, endTime, unit }) => {
  if (!startTime || !endTime) return 0
  const days = Math.round(Math.abs(instant(endTime) - instant(startTime)) / day) + 1
  return sameCode(unit, 2) ? 24 * days : days
}

export const serviceUnit = ({ unit }: DesignService) => (sameCode(unit, 1) ? '天' : '小时')

/** How an order is counted: in which tier, and by which count of its services. */
export interface Reckoning {
  tier: Tier
  count: Count
}

export const serviceAmount = (service: TimedDesignService, { tier, count }: Reckoning) =>
  exact((service[tier] ?? 0) * count(service)) || 0

export const totalOf = (choices: DesignChoice[], services: TimedDesignService[], reckoning: Reckoning) =>
  exact(
    sum([
      ...choices.map((choice) => choice[reckoning.tier]),
      ...services.map((service) => serviceAmount(service, reckoning)),
    ]),
  )

/** An urgent order goes out with its urgent figures in the place of the normal ones. */
export const inUrgentTier = (order: SentDesignOrder): SentDesignOrder => ({
  ...order,
  designedList: order.designedList.map((choice) => ({
    ...choice,
    price: choice.ugtPrice ?? 0,
    selectedOptions: choice.selectedOptions.map((option) => ({
      ...option,
      price: option.ugtPrice ?? 0,
      busDesignCategoryCostList: option.busDesignCategoryCostList?.map((cost) => ({
        ...cost,
        cost: cost.ugtCost ?? 0,
      })),
    })),
  })),
  busDesignOrderServiceMoreList: order.busDesignOrderServiceMoreList.map((service) => ({
    ...service,
    price: service.ugtPrice ?? 0,
  })),
})
