/*
 * Fetches the shared choice lists of cities, areas, dictionary values and service workers, and
 * stores files. The list calls send a page with the request, except for the workers, take `data`
 * out of the reply and hand it to `rowsOrText`, so callers never see the envelope. The uploads go
 * through `stored`, which is told the field that holds the address.
 */
import { listable, path, type Id } from '@/utils/path'
import { request, upload, type Reply } from '@/utils/request'
import { stored } from '@/utils/stored'
import type { Dept } from './deptApi'
import type { DictRow } from './dictApi'
import { page, rowsOrText } from './pageWrapper'

interface Worker {
  phonenumber: string
  userId: Id
  userName: string
}

export async function getCityList(pageNum = 0, pageSize = 200) {
  const { data } = await request<Reply<Dept[]>>({
    url: '/common/public/allCitys',
    data: page(pageNum, pageSize),
  })
  // Without `data` the mapping is skipped and `rowsOrText` gets undefined.
  return rowsOrText(data?.map(({ deptId, deptName }) => ({ deptId, deptName })))
}

export async function getAreaCityList(pageNum = 0, pageSize = 20) {
  const { data } = await request<Reply<Dept[]>>({
    url: '/common/public/allRegionAreaCity',
    data: page(pageNum, pageSize),
  })
  return rowsOrText(data)
}

export async function getDictValueList(type: string, pageNum = 0, pageSize = 200) {
  const { data } = await request<Reply<DictRow[]>>({
    url: path`/common/public/dictData/${type}`,
    data: page(pageNum, pageSize),
  })
  // `key` is the row's code, not its value: `dictValue` goes to `value` and `dictLabel` to
  // `title`.
  return rowsOrText(data?.map((row) => ({ key: row.dictCode, value: row.dictValue, title: row.dictLabel })))
}

export async function getSrvWorkerList() {
  const { data } = await request<Reply<Worker[]>>({ url: '/common/public/serviceWorkerlist' })
  return rowsOrText(data?.map(({ phonenumber, userId, userName }) => ({ phonenumber, userId, userName })))
}

/** The addresses of the stored files in the order of the paths, joined with ","; fails as a whole. */
export async function uploadFiles(paths: string[]) {
  // All uploads start at once, and one failure does not stop the others. No paths give the empty
  // text without a request.
  const replies = await Promise.all(
    paths.map((filePath) => stored(upload<Reply<string>>({ url: '/common/file/upload', filePath }), 'data')),
  )
  return replies.map((reply) => listable(reply.data)).join(',')
}

/** Stores one picture of a review and answers its public address. */
export const uploadPicture = (filePath: string) =>
  stored(upload<{ url: string }>({ url: '/common/upload', filePath }), 'url')
