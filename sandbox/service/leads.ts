/*
 * Follows a company from the pool of registered partners to a lead of customer service and on to a
 * project group. leadCalls offers the pool entries not yet picked, keeps the leads and records
 * visits; a visit can also pass the lead on, which adds an entry to effectiveLeads.
 * effectiveLeadCalls then takes the group's feedback and lets customer service note the order or
 * remove the entry. Both work on the same arrays in standIn.service, where an entry names its lead
 * by resourceId and its visit by visitId.
 */
import { userIdOf, type Account } from '../accounts'
import { departmentsBelow, staffOf } from '../departments'
import { cities, cityIdOf } from '../mall/products'
import { cityName, readCalls, recordCalls, search, type StoredRecord } from '../records'
import { body, data, nextId, now, ok, paged, personOf, refuse, type StandIn } from '../standIn'
import { table } from '../table'

/** A company that customer service tries to win. */
interface Lead extends StoredRecord {
  /**
   * Number of the lead itself. The pool counts its own resourceId, which is kept here as rid: the
   * sample lead 2 comes from pool entry 1.
   */
  resourceId: number
  /** The pool entry that it was picked from. */
  rid?: number
  /** "0" from the pool, "1" typed in. */
  source: string
  companyName: string
  city?: string
  cityName?: string
  /**
   * Newest first, since addVisit puts each one at the front.
   */
  visits: { visitId: number; visitTime: string; remark: string }[]
}

/** A lead in the hands of a project group. */
interface EffectiveLead {
  effectiveId: number
  visitId: number
  resourceId: number
  xmzUserId: number
  /**
   * The remark of the visit as it was when the lead was passed on.
   */
  potentialRecord: string
  orderRecord: string
  /** "1" effective, "0" not, empty until the group has said. */
  isEffective: string
  xmzFeedback: string
  xmzFeedbackTime: string
  createTime: string
}

export const createLeads = (): Lead[] => [
  {
    resourceId: 2,
    rid: 1,
    source: '0',
    userId: userIdOf('customer'),
    region: '华东大区',
    city: '上海',
    cityId: 301,
    companyName: '上海晨曦物业管理有限公司',
    contactsName: '林晓岚',
    contactsPhone: '13800000101',
    contactsEmail: 'customer@example.com',
    contactsDepartment: '行政部',
    contactsPost: '行政经理',
    visits: [
      { visitId: 2, visitTime: '2026-12-15', remark: '明年计划翻新两层办公区，需要初步报价' },
      { visitId: 3, visitTime: '2026-12-08', remark: '询问年度维保价格' },
    ],
  },
  {
    resourceId: 1,
    source: '1',
    city: '上海',
    cityId: 301,
    cityName: '上海',
    companyName: '上海澄湖酒店管理有限公司',
    contactsName: '沈澄',
    contactsPhone: '13917254410',
    contactsEmail: 'shencheng@example.com',
    contactsDepartment: '工程部',
    contactsPost: '工程经理',
    visits: [{ visitId: 1, visitTime: '2026-12-18', remark: '大堂和两层客房准备改造，约年后看现场' }],
  },
]

/**
 * The strict match on visitId needs the table to yield numbers for digits, so String has to turn
 * isEffective from 1 back into "1". Row 2 has visitId 2 and takes that visit's remark as its
 * potentialRecord; a row with an unknown visitId would throw.
 */
export const createEffectiveLeads = (): EffectiveLead[] =>
  table<EffectiveLead>(`
    effectiveId | visitId | resourceId | isEffective | xmzFeedback                | xmzFeedbackTime     | createTime          | orderRecord
    1           | 1       | 1          |             |                            |                     | 2026-12-18 15:20:00 |
    2           | 2       | 2          | 1           | 已约客户下周量房           | 2026-12-16 10:05:00 | 2026-12-15 16:40:00 | 已建询价单
    3           | 3       | 2          | 0           | 客户已与其他公司签了维保   | 2026-12-09 11:30:00 | 2026-12-08 14:10:00 |`).map(
    (row) => ({
      ...row,
      isEffective: String(row.isEffective),
      xmzUserId: userIdOf('project'),
      potentialRecord: createLeads()
        .flatMap(({ visits }) => visits)
        .find(({ visitId }) => visitId === row.visitId)!.remark,
    }),
  )

/** Everybody outside the platform who has an account can become a lead. */
function poolOf(standIn: StandIn) {
  // The position in the joined lists gives resourceId, so the order of the four groups matters to
  // every rid. It also sets registerTime: index 0 falls in month 01, index 10 in month 11, and
  // index 11 in month 01 again.
  const { customers, providers, suppliers, workers } = standIn.partners
  return [
    ...customers.map((one) => ({ ...one, category: one.companyCode ? '2' : '1' })),
    ...providers.map((one) => ({ ...one, category: '3' })),
    ...suppliers.map((one) => ({ ...one, category: '4' })),
    ...workers.map((one) => ({ ...one, category: '5', companyName: '' })),
  ].map(({ userId, category, companyName }, index) => {
    const { user } = personOf(standIn, userId)!
    const cityId = cityIdOf(companyName)
    return {
      resourceId: index + 1,
      userId,
      category,
      companyName,
      loginPhone: user.phonenumber,
      region: '华东大区',
      city: cities[cityId],
      cityId,
      contactsName: user.nickName,
      contactsPhone: user.phonenumber,
      contactsEmail: user.email,
      contactsDepartment: companyName && '行政部',
      contactsPost: companyName && '行政经理',
      registerTime: `2026-${String(1 + (index % 11)).padStart(2, '0')}-16 09:30:00`,
    }
  })
}

/** The lead as it is answered. An area alone is one of the cities, which have numbers; several are joined with ",". */
const leadRecord = (lead: Lead) => ({
  ...lead,
  city: lead.city || lead.cityName,
  cityId: Number(lead.cityId) || lead.cityId,
})

export const isService = ({ roles }: Account) => roles.includes('customer_service')
/**
 * Undefined means allowed; a text is the reason for the refusal.
 */
export const forService = (account: Account) =>
  isService(account) ? undefined : '没有权限，请联系管理员授权'

export function leadCalls(standIn: StandIn) {
  const { app, accounts } = standIn
  const { leads, effectiveLeads } = standIn.service

  // Built once, when the calls are registered, so partners added later do not appear in it.
  const pool = poolOf(standIn)
  const poolCalls = readCalls(standIn, '/business/potentialResource', pool, {
    id: 'resourceId',
    owns: (_, account) => isService(account),
  })
  app.get('/business/potentialResource/list_select', (c) => {
    // Worked out on each request: an entry drops out as soon as a lead has its number as rid.
    const free = poolCalls.visible(c).filter(({ resourceId }) => !leads.some(({ rid }) => rid === resourceId))
    return search(c, free)
  })

  const resource = '/business/potentialResourceKf'
  const { find } = recordCalls(standIn, resource, leads, {
    id: 'resourceId',
    owns: (_, account) => isService(account),
    refuses: forService,
    // addVisit and the numbering of visits both read this array, so a new lead needs it even while
    // empty.
    create: () => ({ visits: [] }),
    join: leadRecord,
  })

  /** One user for each project group of the cities, which come joined with ","; all groups without a city. */
  for (const path of ['', ':cities']) {
    app.get(`${resource}/getAllXmzUserList/${path}`, (c) => {
      const wanted = (c.req.param('cities') ?? '').split(',').map(cityName)
      const groups = departmentsBelow().flatMap((region) =>
        departmentsBelow(region.deptId).filter(({ deptName }) =>
          // A lead may also be for a whole region.
          wanted.some((name) => deptName.includes(name) || name === region.deptName),
        ),
      )
      // The first member of staff stands for the group, so each group listed here must have one.
      return data(
        c,
        groups.map(({ deptId, deptName }) => ({ userId: staffOf(accounts, deptId)[0]!.userId, deptName })),
      )
    })
  }

  app.post(`${resource}/addVisit`, async (c) => {
    const {
      resourceId,
      visitTime = '',
      remark = '',
      xmzUserId,
      xmzShow,
    } = await body<Record<string, string>>(c)
    const lead = find(c, resourceId)
    if (!lead) return refuse(c, '记录不存在')
    if (xmzShow && !xmzUserId) return refuse(c, '请选择项目组')
    // Numbers run across the visits of all leads, because an effective lead names its visit by
    // visitId alone.
    const visitId = nextId(
      leads.flatMap(({ visits }) => visits),
      'visitId',
    )
    lead.visits.unshift({ visitId, visitTime, remark })
    // Without xmzShow the visit stays with customer service, and an xmzUserId that was sent is
    // ignored.
    if (xmzShow) {
      effectiveLeads.unshift({
        effectiveId: nextId(effectiveLeads, 'effectiveId'),
        visitId,
        resourceId: lead.resourceId,
        xmzUserId: Number(xmzUserId),
        potentialRecord: remark,
        orderRecord: '',
        isEffective: '',
        xmzFeedback: '',
        xmzFeedbackTime: '',
        createTime: now(),
      })
    }
    return ok(c)
  })
}

export function effectiveLeadCalls(standIn: StandIn) {
  const { app } = standIn
  const { leads, effectiveLeads } = standIn.service
  const resource = '/business/effectivePotential'

  const isOwn = (lead: EffectiveLead, { user }: Account) => lead.xmzUserId === user.userId
  const record = (lead: EffectiveLead) => ({
    ...lead,
    potentialResourceKf: leads.map(leadRecord).find(({ resourceId }) => resourceId === lead.resourceId),
  })
  const { find } = readCalls(standIn, resource, effectiveLeads, {
    id: 'effectiveId',
    owns: (lead, account) => isService(account) || isOwn(lead, account),
    join: record,
  })

  const lists = { list_kf: (_: EffectiveLead, account: Account) => isService(account), list_xmz: isOwn }
  for (const [list, owns] of Object.entries(lists)) {
    app.get(`${resource}/${list}`, (c) => {
      // The dates are compared as text. Without limits, "" sorts before and "9" after any date
      // that begins with 2. Cutting createTime to ten characters keeps the last day whole: with an
      // end of 2026-12-15, the sample from 16:40 on that day is included, while its full text
      // would sort after the limit.
      const { 'params[beginCreateTime]': from = '', 'params[endCreateTime]': until = '9' } = c.req.query()
      return paged(
        c,
        effectiveLeads
          .filter((lead) => owns(lead, c.get('account')))
          .filter(({ createTime }) => createTime >= from && createTime.slice(0, 10) <= until)
          .map(record),
      )
    })
  }

  app.put(resource, async (c) => {
    const { effectiveId, orderRecord = '' } = await body<EffectiveLead>(c)
    const lead = find(c, effectiveId)
    // The owns rule above also admits the project group, so the role is checked again before
    // orderRecord is written.
    if (!lead || !isService(c.get('account'))) return refuse(c, '记录不存在')
    lead.orderRecord = orderRecord
    return ok(c)
  })

  app.put(`${resource}/feedback`, async (c) => {
    const { effectiveId, isEffective, xmzFeedback = '' } = await body<EffectiveLead>(c)
    const lead = find(c, effectiveId)
    // Customer service can read the entry but is turned away here: the judgement belongs to the
    // group it was given to.
    if (!lead || !isOwn(lead, c.get('account'))) return refuse(c, '记录不存在')
    Object.assign(lead, { isEffective: String(isEffective), xmzFeedback, xmzFeedbackTime: now() })
    return ok(c)
  })

  app.delete(`${resource}/:id{[0-9]+}`, (c) => {
    const lead = find(c, c.req.param('id'))
    if (!lead || !isService(c.get('account'))) return refuse(c, '记录不存在')
    // Needs the stored object itself from find: for a copy, indexOf would give -1 and splice would
    // remove the last entry.
    effectiveLeads.splice(effectiveLeads.indexOf(lead), 1)
    return ok(c)
  })
}
