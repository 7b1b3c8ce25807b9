/*
 * Requests one record of texts and pictures by id; every field may be missing, so readers must
 * allow for gaps.
 */
import { path, type Id } from '@/utils/path'
import { request, type Reply } from '@/utils/request'

interface PictureText {
  title?: string
  contentOne?: string
  contentThree?: string
  pic?: string
}

export interface About {
  titleOne?: string
  titleOne1?: string
  contentOne1?: string
  titleOne2?: string
  contentOne2?: string
  titleTwo?: string
  contentTwo?: string
  titleThree?: string
  /** Addresses joined with ",". */
  picThree?: string
  khtjList?: PictureText[]
  /**
   * A card may hold icons of its own shape, one level deep.
   */
  busServiceCardList?: (PictureText & { busServiceIconList?: PictureText[] })[]
}

export const getAbout = (id: Id) => request<Reply<About>>({ url: path`/app/getAbout/${id}` })
