/** The columns of tables that several records have. */
export const nodeColumns = { 节点名称: 'name', 计划验收时间: 'acceptanceTime', 优先级: 'sort' } as const

/** Below a heading of its own: what the parties are to the record. */
export const partyColumns = {
  '类别/工种': 'lb',
  联系人: 'lxr',
  联系电话: 'lxdh',
  信用分: 'xyf',
  综合分: 'zhf',
  账期: 'zq',
} as const
