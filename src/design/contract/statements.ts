import type { Yuejie } from '@/api/yuejieApi'
import { exact } from '@/utils/format'

export const sourceNames: Record<string, string> = { 1: '招投标', 2: '采购' }

/** How many orders a monthly statement bills. */
export const countOrders = ({ ctXyOrderYuejieIds: ids }: Partial<Yuejie>) => ids && ids.split(',').length

/** What is left to pay of it. */
export const settledAmount = ({ settleMoney, jxjeMoneyApply }: Partial<Yuejie>) =>
  exact(Number(settleMoney ?? 0) - Number(jxjeMoneyApply ?? 0))
