/** What tells the orders of a project apart, on whatever card they are. */
export const orderNumbers = { '订单编号:': 'orderCode', '项目编号:': 'projectCode' } as const

/** A contract's card also says for which customer the work is. */
export const contractNumbers = { ...orderNumbers, '公司名称:': 'customerCompanyName' } as const
