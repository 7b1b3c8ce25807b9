/** What every list of orders on site is searched by. */
export interface SpotOrderSearch {
  projectCode: string
  projectName: string
}

const tab = (text: string, constructionStatus: string, settleStatus = '') => ({
  text,
  filters: { constructionStatus, settleStatus },
})

const underWay = [tab('待开工', '1'), tab('施工中', '2'), tab('已完工', '3')]
const settled = tab('已结算', '', '2')

/**
 * The states by which a list is parted: maintenance is never settled there, and only a list of one kind of work tells
 * the warranty apart.
 */
export function stateTabs(projectType?: string) {
  if (projectType === '2') return underWay
  const warranty = projectType ? [tab('保修中', '4'), tab('保修外', '5')] : [tab('保修', '5')]
  return [...underWay, settled, ...warranty]
}

/** The filters that such a list starts with. */
export const stateFilters = { type: '', projectCode: '', projectName: '', ...underWay[0]!.filters }
