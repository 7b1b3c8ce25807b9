/** What the reports on service providers and on suppliers have in common. */
export const people: Record<string, string>[] = [
  { '统一信用代码:': 'unionCreditCode' },
  {
    '法人姓名:': 'legalPersonName',
    '法人联系方式:': 'legalPersonPhone',
    '法人身份证号:': 'legalPersonIdCard',
  },
  {
    '受托人姓名:': 'baileeName',
    '职务:': 'position',
    '受托人联系方式:': 'baileePhone',
    '受托人身份证号:': 'baileeIdCard',
  },
]

/** What the report on workers says, too. */
export const orderCounts = {
  '派单数量:': 'reservationOrderCount',
  '弃单数量:': 'giveUpOrderCount',
  '悔单数量:': 'regretOrderCount',
  '接单数量:': 'receiveOrderCount',
}

/**
 * `amounts` spreads these in, so a line changed here changes there too.
 */
export const orderAmounts = {
  '接单总金额:': 'receiveOrderAmount',
  '未结算总金额:': 'unsettledAmount',
  '已结算总金额:': 'hasSettledAmount',
}

export const terms = { '属性:': 'property', '账期:': 'accountPeriod', '是否禁用:': 'isDisable' }

/**
 * The four order counts follow the four on bids; a label in both would keep its first place but
 * take the later field.
 */
export const counts = {
  '邀标数量:': 'invitationCount',
  '弃标数量:': 'giveUpCount',
  '投标数量:': 'bidCount',
  '中标数量:': 'winCount',
  ...orderCounts,
}

/**
 * Keys keep the order of writing, so the order amounts stand second to fourth of seven.
 */
export const amounts = {
  '中标金额:': 'winAmount',
  ...orderAmounts,
  '收票金额:': 'receiveAmount',
  '收票已支付金额:': 'receiveHasPayAmount',
  '收票未支付金额:': 'receiveNoPayAmount',
}

/**
 * Field names alone: unlike `scoresOf`, this rounds neither score.
 */
export const credit = {
  '信用分:': 'creditScore',
  '信用排名:': 'creditScoreRank',
  '综合服务分:': 'integratedServiceScore',
}

/**
 * The values are inferred as plain `string`, so a misspelt field name passes the type check here.
 */
export const standing = {
  '等级:': 'level',
  '积分:': 'integralScore',
  '积分排名:': 'integralScoreRank',
  '客户评价:': 'customerEvaluation',
  '被投诉次数:': 'complaintNumber',
  '推荐次数:': 'recommendNumber',
}
