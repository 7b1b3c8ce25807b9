/** What a weekly report tells, under the headings of its form and its details. */
export const weeklyTexts = {
  constructionPersonnelArrangement: '本周现场施工人员安排',
  problemSolved: '需解决问题',
  completionMatters: '本周完成事宜',
  plannedCompletionMatters: '下周计划完成事宜',
  confirmationProgress: '材料采购及确认进度',
} as const
