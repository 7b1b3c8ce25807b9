/** What the party of a finished order is judged by. */
export const partyScores = {
  '产品评价：': 'syntheticScore',
  '产品质量：': 'qualityScore',
  '服务态度：': 'attitudeScore',
  '服务时效：': 'effectScore',
} as const
