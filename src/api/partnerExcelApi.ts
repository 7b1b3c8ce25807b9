import { request, requestBinary, type Paged, type Reply } from '@/utils/request'

/** What a report says of one partner or order; each report names the fields that it shows. */
export type Figures = Record<string, string | number | null>

/** Numbers under numbered names, `pieVoList01` and so on: as entries, by label, or orders and complaints by region. */
export type Analysis = Record<
  string,
  | { name: string; value: number }[]
  | Record<string, number>
  | Record<string, { jieDan: number; touSu: number }>
>

const table = (resource: string) => (query: object) =>
  request<Paged<Figures>>({ url: `/excel/${resource}/list`, params: query })
const analysis =
  (resource: string) =>
  (query: object = {}) =>
    request<Reply<Analysis>>({ url: `/excel/${resource}/analyse`, params: query })
const spreadsheet = (resource: string) => (query: object) =>
  requestBinary({ url: `/excel/${resource}/export`, method: 'post', data: query })

export const getCustomerExcel = table('getCustomerExcel')
export const getCustomerExcelAnalyse = analysis('getCustomerExcel')
export const exportexcel = spreadsheet('getCustomerExcel')

export const getProviderExcel = table('getProviderExcel')
export const getProviderExcelAnalyse = analysis('getProviderExcel')
export const exportProviderExcel = spreadsheet('getProviderExcel')
export const getProviderExcelYear = table('getProviderExcel/year')
export const exportProviderExcelYear = spreadsheet('getProviderExcel/year')

export const getSupplierExcel = table('getSupplierExcel')
export const getSupplierExcelAnalyse = analysis('getSupplierExcel')
export const exportSupplierExcel = spreadsheet('getSupplierExcel')
export const getSupplierExcelYear = table('getSupplierExcel/year')
export const exportSupplierExcelYear = spreadsheet('getSupplierExcel/year')

export const getWorkerExcel = table('getWorkerExcel')
export const getWorkerExcelAnalyse = analysis('getWorkerExcel')
export const exportWorkerExcel = spreadsheet('getWorkerExcel')
export const getWorkerExcelYear = table('getWorkerExcel/year')
export const exportWorkerExcelYear = spreadsheet('getWorkerExcel/year')
