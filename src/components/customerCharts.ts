/*
 * Turns one customer's figures into what the dashboard charts draw: finished options from ring for
 * the shares, plain lists of name and value for the rest. projects is undefined where the server
 * sends no list, and a ring whose counts are all missing or 0 turns grey.
 */
import type { CustomerFigures } from '@/api/customerExcelApi'
import { ring } from './charts'

/**
 * Named by position, so the order of the two lists must agree. In waiting, green, yellow and red
 * stand for 30, 60 and 90 days.
 */
const [green, yellow, red, blue] = ['#18ab75', '#f9c041', '#d9001b', '#73c0de'] as const

/** A customer's figures as the charts of its dashboards. */
export const customerCharts = (info: CustomerFigures) => ({
  projects: info.keFuTongJiDingDanFenBus?.map(({ projectName, count }) => ({
    name: projectName,
    value: count,
  })),
  work: ring([
    { name: '在施', value: info.inServiceOrderCount },
    { name: '完工', value: info.finishOrderCount },
  ]),
  warranty: ring([
    { name: '在保', value: info.warrantyCount },
    { name: '过保', value: info.warrantyOutCount },
  ]),
  settlement: ring([
    { name: '已结算', value: info.settledOrder },
    { name: '未结算', value: info.notSettledOrder },
  ]),
  waiting: [
    { name: '完工30天未结算', value: info.overTimeWarranty30Count, color: green },
    { name: '完工60天未结算', value: info.overTimeWarranty60Count, color: yellow },
    { name: '完工90天未结算', value: info.overTimeWarranty90Count, color: red },
  ],
  /** Amounts and numbers of orders are measured apart. */
  ownAmounts: [
    { name: '已结算订单金额', value: info.settledOrderAmount, color: green },
    { name: '未结算订单金额', value: info.notSettledOrderAmount, color: yellow },
  ],
  ownOrders: [
    { name: '已结算订单数量', value: info.settledOrder, color: blue },
    { name: '未结算订单数量', value: info.notSettledOrder, color: red },
  ],
})
