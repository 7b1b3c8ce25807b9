import type { CtXyOrderYuejie } from '@/api/ctXyOrderYuejieApi'
import type { Yuejie } from '@/api/yuejieApi'
import type { Lines } from '@/components/FieldLines.vue'
import { exact } from '@/utils/format'
import { partyNames } from '@/utils/partyNames'

export const sourceNames: Record<string, string> = { 1: '招投标', 2: '采购' }

/** An order in a monthly statement. */
export const billedOrderLines: Lines<CtXyOrderYuejie> = {
  '订单编号:': { value: 'code', heading: true },
  '类型:': ({ type }) => partyNames[type ?? ''],
  '来源:': ({ source }) => sourceNames[source ?? ''],
  '区域:': 'region',
  '主管姓名:': 'projectDirectorName',
  '主管电话:': 'projectDirectorPhone',
  '金额:': 'money',
}

/** How many orders a monthly statement bills. */
export const countOrders = ({ ctXyOrderYuejieIds: ids }: Partial<Yuejie>) =>
  ids && String(ids).split(',').length

/** What is left to pay of it. */
export const settledAmount = ({ settleMoney, jxjeMoneyApply }: Partial<Yuejie>) =>
  exact(Number(settleMoney ?? 0) - Number(jxjeMoneyApply ?? 0))
