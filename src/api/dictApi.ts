import { path } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

export interface DictRow {
  dictCode?: number
  dictLabel: string
  dictValue: string
  listClass?: string
  cssClass?: string
}

export const getDict = (type: string) =>
  request<Reply<DictRow[]>>({ url: path`/system/dict/data/type/${type}` })
/** The same for the mall and for screens that are open to visitors, whom the other address refuses. */
export const getOpenDict = (type: string) => request<Reply<DictRow[]>>({ url: path`/app/dict/type/${type}` })
