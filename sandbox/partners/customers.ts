import type { Account } from '../accounts'
import { data, ok, type StandIn } from '../standIn'

/** How far the company of each demo customer has come: certified, under review, not certified. */
const companies: Record<string, object> = {
  customer: {
    companyName: '上海晨曦物业管理有限公司',
    companyCode: '91310115MA1K4C7X2P',
    hasSupper: true,
    isSuper: '1',
  },
  customer_check: {
    companyName: '苏州启明科技有限公司',
    companyCode: '91320594MA1W8R3D5N',
    hasSupper: true,
    isSuper: '0',
  },
  customer_new: { companyName: '杭州云栖餐饮管理有限公司', companyCode: '', hasSupper: false, isSuper: '0' },
}

/** The customer record of a user; partners, staff and newcomers have none. */
export function customerOf({ user, userExtend }: Account) {
  const company = companies[user.userName]
  return (
    company && {
      customerId: 500 + user.userId,
      userId: user.userId,
      customerName: user.nickName,
      baileeName: user.nickName,
      baileeJob: '行政经理',
      baileePhone: user.phonenumber,
      baileeEmail: user.email,
      yearBox: '0',
      ...company,
      user: { admin: false },
      busUserExtend: userExtend,
    }
  )
}

export function customerCalls({ app }: StandIn) {
  app.get('/app/getCustomer', (c) => {
    const customer = customerOf(c.get('account'))
    return customer ? data(c, customer) : ok(c)
  })

  app.get('/app/getExtendAndOrder', (c) => {
    const { user, userExtend } = c.get('account')
    const orders = user.userName === 'customer' ? 3 : 0
    return data(c, { score: userExtend.integralScore, scoreRanking: 12, order: orders, orderRanking: 8 })
  })
}
