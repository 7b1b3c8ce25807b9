/*
 * Checks the two calculations behind an order: the price of a choice by its area, and the number
 * of units an extra service lasts.
 */
import { expect, it } from 'vitest'
import { priceChoice, serviceCount } from '@/design/createOrder/pricing'

const busDesignCategoryCostList = [
  { startArea: 0, endArea: 100, period: 5, cost: 200, ugtCost: 300 },
  { startArea: 100, endArea: 500, period: 8, cost: 180, ugtCost: 260 },
]

// A price is period × rate: 50 gives 5 × 200 = 1000. A band includes its start but not its end, so
// 100 already costs 8 × 180 = 1440, and 500 lies beyond the last band and gives 0.
it.each([
  [50, 1000, 1500],
  ['100', 1440, 2080],
  [500, 0, 0],
  [0, 0, 0],
  ['', 0, 0],
])('prices an area of %o', (area, price, ugtPrice) => {
  const options = [{ id: 1, busDesignCategoryCostList }]
  expect(priceChoice({ area, selectedOptions: options })).toMatchObject({
    price,
    ugtPrice,
    selectedOptions: [{ price, ugtPrice }],
  })
})

// Unit 1 counts days with both ends included, so the 1st to the 3rd is 3 and a reversed pair turns
// negative. Unit 2 counts hours, and without an end the count is 0.
it.each([
  [1, '2024-03-01', '2024-03-03', 3],
  [1, '2024-03-01', '2024-03-01', 1],
  [1, '2024-03-03', '2024-03-01', -1],
  [1, '2024-03-01', undefined, 0],
  ['2', '2024-03-01 08:00:00', '2024-03-01 12:00:00', 4],
  [2, '2024-03-01 09:59:00', '2024-03-01 10:01:00', 1],
  [2, '2024-03-01 10:00:00', '2024-03-02 10:00:00', 24],
])('counts a service of unit %o from %s to %s', (unit, startTime, endTime, count) => {
  expect(serviceCount({ id: 1, unit, startTime, endTime })).toBe(count)
})
