/*
 * Reads the data board, with one parameterless GET-style request per block under
 * `/contract/databoard`. Only `getdataboard` states its reply type.
 */
import { request, type Reply } from '@/utils/request'

/**
 * Each name here yields two keys in `BoardFigure`: `yeJi` gives `yeJi` and `yeJiTd`. The 8 names
 * thus make 16 keys, and 6 more without a `Td` twin bring the union to 22.
 */
type TeamFigure =
  'shiGong' | 'wanGong' | 'xinJie' | 'weiKaiGong' | 'yeJi' | 'nianLieJi' | 'benYueYingShou' | 'benYueZhiChu'

/** Orders and money of the signed-in user; those of the user's team end in `Td`. */
export type BoardFigure =
  | TeamFigure
  | `${TeamFigure}Td`
  | 'daiKaiGong'
  | 'daiZhiFu'
  | 'shengYuDaiZhiFu'
  | 'yingShouJinGe'
  | 'yueLieJi'
  | 'benYueLieJiZhiChu'

export const getcustomer = () => request({ url: '/contract/databoard/getcustomer' })
/**
 * The record is partial, so any figure may be undefined.
 */
export const getdataboard = () =>
  request<Reply<Partial<Record<BoardFigure, number>>>>({ url: '/contract/databoard/getdataboard' })
export const getdqzj = () => request({ url: '/contract/databoard/getdqzj' })
export const getfz = () => request({ url: '/contract/databoard/getfz' })
export const getqyjl = () => request({ url: '/contract/databoard/getqyjl' })
export const getserviceprovider = () => request({ url: '/contract/databoard/getserviceprovider' })
export const getsupplier = () => request({ url: '/contract/databoard/getsupplier' })
export const getworker = () => request({ url: '/contract/databoard/getworker' })
export const getxmz = () => request({ url: '/contract/databoard/getxmz' })
