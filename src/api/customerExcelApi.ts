/*
 * Fetches the customer report tables and one record of summary figures, all under
 * `/excel/customer`. The tables share one request shape, so `table` builds each export from its
 * endpoint name alone. They answer pages of `Figures`, whereas `getTongji` answers a single
 * `CustomerFigures` and is written out by itself.
 */
import { request, type Paged, type Reply } from '@/utils/request'
import type { Figures } from './partnerExcelApi'

/**
 * These keys are optional in `CustomerFigures`, so a reader has to handle an absent number as well
 * as 0.
 */
type Counts =
  | 'inServiceOrder'
  | 'toStartOrder'
  | 'planFinishOrder'
  | 'finishOrder'
  | 'warrantyOrder'
  | 'warrantyOutOrder'
  | 'monthBillAmount'
  | 'monthPayAmount'
  | 'nextMonthUnPayAmount'
  | 'overdueUnPayAmount'
  | 'settledProject'
  | 'notSettledProject'
  | 'unConfirmedSettledProject'
  | 'currentWarrantyOrder'
  | 'monthWarrantyFinishOrder'
  | 'monthWarrantyUnFinishOrder'
  | 'overTimeWarrantyOrder'
  | 'inServiceOrderCount'
  | 'finishOrderCount'
  | 'warrantyCount'
  | 'warrantyOutCount'
  | 'settledOrder'
  | 'notSettledOrder'
  | 'overTimeWarranty30Count'
  | 'overTimeWarranty60Count'
  | 'overTimeWarranty90Count'
  | 'settledOrderAmount'
  | 'notSettledOrderAmount'

/** A customer's orders, bills and maintenance in numbers. */
export type CustomerFigures = Partial<Record<Counts, number>> & {
  /** The orders by project. */
  keFuTongJiDingDanFenBus?: { projectName: string; count: number }[]
}

/**
 * Returns a function and sends nothing until that is called: `table('getKeFuMyRankList')({ a: 1
 * })` requests `/excel/customer/getKeFuMyRankList` with `a` as a parameter. The name enters the
 * URL unchanged, and being a plain string it is not checked by the compiler.
 */
const table = (name: string) => (query: object) =>
  request<Paged<Figures>>({ url: `/excel/customer/${name}`, params: query })

export const getKeFuFuKuanMingXiExcelList = table('getKeFuFuKuanMingXiExcelList')
export const getKeFuFuKuanMingXiExcelSuperList = table('getKeFuFuKuanMingXiExcelSuperList')
export const getKeFuFuKuanTongJiExcelList = table('getKeFuFuKuanTongJiExcelList')
export const getKeFuFuKuanTongJiExcelSuperList = table('getKeFuFuKuanTongJiExcelSuperList')
export const getKeFuWeiBaoTongJiExcelList = table('getKeFuWeiBaoTongJiExcelList')
export const getKeFuWeiBaoTongJiExcelSuperList = table('getKeFuWeiBaoTongJiExcelSuperList')
export const getKeFuWeiBaoXiangXiExcelList = table('getKeFuWeiBaoXiangXiExcelList')
export const getKeFuWeiBaoXiangXiExcelSuperList = table('getKeFuWeiBaoXiangXiExcelSuperList')
export const getKeFuJieSuanTaiZhangExcelList = table('getKeFuJieSuanTaiZhangExcelList')
/**
 * `Super` stands last here, unlike in its neighbours; the text is the end of the URL, so aligning
 * the spelling would request another address.
 */
export const getKeFuJieSuanTaiZhangExcelListSuper = table('getKeFuJieSuanTaiZhangExcelListSuper')
export const getKeFuYeWuTaiZhangExcelList = table('getKeFuYeWuTaiZhangExcelList')
export const getKeFuYeWuTaiZhangExcelSuperList = table('getKeFuYeWuTaiZhangExcelSuperList')
export const getKeFuJieJiFenList = table('getKeFuJieJiFenList')
export const getKeFuJieJiSuperFenList = table('getKeFuJieJiSuperFenList')
export const getKeFuMyRankList = table('getKeFuMyRankList')
export const getKeFuMyRankSuperList = table('getKeFuMyRankSuperList')
export const getTongji = (query: object) =>
  request<Reply<CustomerFigures>>({ url: '/excel/customer/getTongji', params: query })
