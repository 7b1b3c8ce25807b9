import type { OrderEvaluation } from '@/api/mallApi'
import type { Tile } from '@/components/FileTiles.vue'

/** What customers judge an order by, each with half to five stars. */
export const evaluationScores = {
  标准化施工管理: 'bzhsgScore',
  现场文明施工: 'xcwmsgScore',
  施工质量: 'qualityScore',
  施工进度: 'sgjdScore',
  服务标准化: 'fwbzhScore',
  服务态度: 'attitudeScore',
  工作效率: 'effectScore',
  整体服务质量: 'syntheticScore',
} as const

/** The pictures of a review, without the empty places. */
export const evaluationPictures = ({
  img01,
  img02,
  img03,
  img04,
  img05,
}: Pick<OrderEvaluation, 'img01' | 'img02' | 'img03' | 'img04' | 'img05'>): Tile[] =>
  [img01, img02, img03, img04, img05].flatMap((url) => (url ? { url, kind: 'image' as const } : []))
