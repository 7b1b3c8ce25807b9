import { request, type Paged, type Reply } from '@/utils/request'

const table = (name: string) => (query: object) =>
  request<Paged<unknown>>({ url: `/excel/customer/${name}`, params: query })

export const getKeFuFuKuanMingXiExcelList = table('getKeFuFuKuanMingXiExcelList')
export const getKeFuFuKuanMingXiExcelSuperList = table('getKeFuFuKuanMingXiExcelSuperList')
export const getKeFuFuKuanTongJiExcelList = table('getKeFuFuKuanTongJiExcelList')
export const getKeFuFuKuanTongJiExcelSuperList = table('getKeFuFuKuanTongJiExcelSuperList')
export const getKeFuWeiBaoTongJiExcelList = table('getKeFuWeiBaoTongJiExcelList')
export const getKeFuWeiBaoTongJiExcelSuperList = table('getKeFuWeiBaoTongJiExcelSuperList')
export const getKeFuWeiBaoXiangXiExcelList = table('getKeFuWeiBaoXiangXiExcelList')
export const getKeFuWeiBaoXiangXiExcelSuperList = table('getKeFuWeiBaoXiangXiExcelSuperList')
export const getKeFuJieSuanTaiZhangExcelList = table('getKeFuJieSuanTaiZhangExcelList')
export const getKeFuJieSuanTaiZhangExcelListSuper = table('getKeFuJieSuanTaiZhangExcelListSuper')
export const getKeFuYeWuTaiZhangExcelList = table('getKeFuYeWuTaiZhangExcelList')
export const getKeFuYeWuTaiZhangExcelSuperList = table('getKeFuYeWuTaiZhangExcelSuperList')
export const getKeFuJieJiFenList = table('getKeFuJieJiFenList')
export const getKeFuJieJiSuperFenList = table('getKeFuJieJiSuperFenList')
export const getKeFuMyRankList = table('getKeFuMyRankList')
export const getKeFuMyRankSuperList = table('getKeFuMyRankSuperList')
export const getTongji = (query: object) =>
  request<Reply<unknown>>({ url: '/excel/customer/getTongji', params: query })
