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

/** The whole hours of a service, or its days with the first and the last one. */
export const serviceCount = ({ startTime, endTime, unit }: TimedDesignService) => {
  if (!startTime || !endTime) return 0
  const whole = (length: number) =>
    Math.floor(instant(endTime) / length) - Math.floor(instant(startTime) / length)
  return sameCode(unit, 2) ? whole(hour) : whole(day) + 1
}

export const serviceUnit = ({ unit }: DesignService) => (sameCode(unit, 1) ? '天' : '小时')

export const serviceAmount = (service: TimedDesignService, tier: Tier) =>
  exact((service[tier] ?? 0) * serviceCount(service)) || 0

export const totalOf = (choices: DesignChoice[], services: TimedDesignService[], tier: Tier) =>
  exact(
    sum([
      ...choices.map((choice) => choice[tier]),
      ...services.map((service) => serviceAmount(service, tier)),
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
