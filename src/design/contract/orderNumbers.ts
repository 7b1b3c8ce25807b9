/** What tells the orders of a project apart, on whatever card they are. */
export const orderNumbers = { '订单编号:': 'orderCode', '项目编号:': 'projectCode' } as const

/** Contracts of a project are with several companies. */
export const contractNumbers = { ...orderNumbers, '公司名称:': 'customerCompanyName' } as const
