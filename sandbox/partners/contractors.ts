import { isStaff, type Account } from '../accounts'
import { matches, readCalls, recordCalls, type StoredRecord } from '../records'
import { seesBuyOrder } from '../purchases/orders'
import { body, data, ok, paged, personOf, refuse, same, type StandIn } from '../standIn'
import { isAvailable, type Partners, type Supplier } from './partners'

/** By partner kind: "1" service providers, "2" suppliers, "3" workers; the ids below a category start with its own. */
const categories = (
  [
    ['1', 11, '机电维保', '空调维保 配电维保 给排水维保'],
    ['1', 12, '装修工程', '办公空间 商业门店'],
    ['2', 21, '建筑材料', '板材 五金'],
    ['', 211, '', '细木工板 石膏板'],
    ['', 212, '', '门锁 合页 紧固件'],
    ['2', 22, '照明电器', '灯具 开关插座'],
    ['', 221, '', '筒灯 面板灯 应急灯'],
    ['', 222, '', '墙壁开关 地面插座'],
    ['3', 31, '安装维修', ''],
    ['3', 32, '保养巡检', ''],
  ] as const
).flatMap(([roleType, categoryId, categoryName, below]) => [
  ...(categoryName ? [{ roleType, parentId: 0, categoryId, categoryName: categoryName as string }] : []),
  ...below
    .split(' ')
    .filter(Boolean)
    .map((name, index) => ({
      roleType,
      parentId: categoryId,
      categoryId: 10 * categoryId + index + 1,
      categoryName: name,
    })),
])

export const categoryNameOf = ({ type1 }: { type1: number }) =>
  categories.find(({ categoryId }) => categoryId === type1)?.categoryName

/** What a partner of the sample offers: all that stands below the first entry of each level. */
function offerOf({ type1 }: { type1: number }) {
  const below = (parent: number) =>
    categories.filter(({ parentId }) => parentId === parent).map(({ categoryId }) => categoryId)
  const second = below(type1)
  const third = second.length ? below(second[0]!) : []
  if (third.length) return { type2: second[0], serviceCategory: third.join() }
  return { serviceCategory: second.join() || String(type1) }
}

export const workTypes = () =>
  '电工 水暖工 木工 瓦工 油漆工 焊工 弱电工 空调工'
    .split(' ')
    .map((name, index) => ({ id: index + 1, name, type: [1, 6, 8].includes(index + 1) ? '1' : '0' }))

/** Each kind of partner: where it is read, where it is chosen for work, and by which id. */
const kinds = [
  { rows: 'providers', id: 'serviceId', resource: 'provider', picker: 'serviceProviderlist' },
  { rows: 'suppliers', id: 'supplierId', resource: 'supplier', picker: 'supplierlist' },
  { rows: 'workers', id: 'workerId', resource: 'worker', picker: 'workerlist' },
] as const

export type AnyPartner = Partners['providers' | 'suppliers' | 'workers'][number]

/** The provider, supplier or worker as the server answers them, with the user behind them. */
export function partnerRecord(standIn: StandIn, partner: AnyPartner) {
  const { user, userExtend } = personOf(standIn, partner.userId)!
  const { integralScore, creditScore, integratedServiceScore, isRegister } = userExtend
  return {
    phone: user.phonenumber,
    email: user.email,
    address: userExtend.address,
    baileeName: user.nickName,
    baileePhone: user.phonenumber,
    baileeMailbox: user.email,
    businessPhone: user.phonenumber,
    contactPhone: user.phonenumber,
    ...offerOf(partner),
    serviceRegion: '301',
    emphasisDeptId: '301',
    serviceAddress: userExtend.address,
    supplierAddress: userExtend.address,
    // What somebody has registered with goes before the sample's.
    ...partner,
    integralScore,
    creditScore,
    integratedServiceScore,
    isRegister,
    busUserExtend: userExtend,
    categoryName: categoryNameOf(partner),
  }
}

/** The companies and workers who work for the platform, and the catalogues that sort them. */
export function contractorCalls(standIn: StandIn) {
  const { app, partners } = standIn

  const record = (partner: AnyPartner) => partnerRecord(standIn, partner)
  const canWork = (partner: AnyPartner) => isAvailable(standIn, partner)

  /** Whoever gets goods sees who has sold them. */
  const hasSold = (partner: AnyPartner, account: Account) =>
    'supplierId' in partner &&
    standIn.buyOrders.some(
      (order) => order.supplierId === partner.supplierId && seesBuyOrder(standIn, order, account),
    )

  /** The papers that a partner has registered with are nothing for others. */
  function recordFor(partner: AnyPartner, account: Account) {
    if (isStaff(account) || partner.userId === account.user.userId) return record(partner)
    const { supplierId, companyName, zhangqi } = partner as Supplier
    return { supplierId, companyName, zhangqi }
  }

  for (const { rows, id, resource, picker } of kinds) {
    const all: AnyPartner[] = partners[rows]
    const { visible } = readCalls(standIn, `/business/${resource}`, all, {
      id: id as keyof AnyPartner,
      owns: (partner, account) =>
        isStaff(account) || partner.userId === account.user.userId || hasSold(partner, account),
      join: recordFor,
    })
    const complete = resource === 'worker' ? 'serviceWorkerlist' : 'listAll'
    app.get(`/business/${resource}/${complete}`, (c) => {
      const found = visible(c)
        .filter(canWork)
        .map((partner) => recordFor(partner, c.get('account')))
      return ok(c, { rows: found, total: found.length })
    })

    // Only who has been admitted can be chosen, and nobody twice.
    app.get(`/bid/bidorder/${picker}`, (c) => {
      if (!isStaff(c.get('account'))) return refuse(c, '没有权限，请联系管理员授权', 403)
      const { [`${id}s`]: taken = '', ...query } = c.req.query()
      const found = all
        .filter(canWork)
        .map((partner) => record(partner) as StoredRecord)
        .filter((partner) => !taken.split(',').includes(String(partner[id])) && matches(partner, query))
      return paged(c, found)
    })
  }

  app.post('/business/servicecategory/selectList', async (c) => {
    const { roleType, parentId = 0 } = await body<{ roleType: string; parentId: number }>(c)
    return data(
      c,
      categories.filter(
        (one) => same(one.parentId, parentId) && (!roleType || one.roleType === String(roleType)),
      ),
    )
  })

  const types = workTypes()
  recordCalls(standIn, '/business/busworkmanage', types, {
    refuses: (account: Account) => (isStaff(account) ? undefined : '没有权限，请联系管理员授权'),
  })
  app.get('/business/busworkmanage/listAll', (c) => ok(c, { rows: types, total: types.length }))
}
