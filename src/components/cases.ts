import type { CaseRow } from '@/api/mallApi'
import { sameCode } from '@/utils/json'

export const isVideoCase = ({ type }: CaseRow) => sameCode(type, 0)

/** What stands for a case among others. The object storage draws the first picture of a video. */
export const casePicture = (row: CaseRow) =>
  isVideoCase(row) ? `${row.img}?x-oss-process=video/snapshot,t_0,f_jpg` : row.img
