import { rounding } from '@/utils/format'
import type { Id } from '@/utils/path'

/** What staff can do with the credit score of somebody of a kind: see what has made it, and change it. */
export const scoreButtons = <Row extends { userId?: Id }>(roleType: string) => [
  {
    text: '信用分明细',
    run: $tab.opener('/design/credit/scoresystem/creditScoreDetail', ({ userId }: Row) => ({ userId })),
  },
  {
    text: '分值增减',
    run: $tab.opener('/design/credit/scoresystem/AddSubScore', ({ userId }: Row) => ({
      addUserScoreInfo: JSON.stringify({ roleType, userId }),
    })),
  },
]

/** Companies are searched by their name, workers by theirs. */
export const searches = {
  company: { label: '企业名称', field: 'companyName' },
  worker: { label: '姓名', field: 'workerName' },
} as const

/** Both scores of somebody, under their labels. */
export const scoresOf = (row: { creditScore?: unknown; integratedServiceScore?: unknown }) => ({
  '信用分分值:': rounding(row.creditScore),
  '综合服务分分值:': rounding(row.integratedServiceScore),
})
