import type { Account } from './accounts'
import { body, data, now, ok, paged, refuse, same, type Call, type StandIn } from './standIn'

export type StoredRecord = Record<string, unknown>

interface ReadRules<Row extends object> {
  /** The field that identifies a record. */
  id?: keyof Row & string
  /** Which records a user may see and change; all of them unless given. */
  owns?: (row: Row, account: Account) => boolean
  /** The record as it is answered and searched, joined with the records whose ids it holds. */
  join?: (row: Row, account: Account) => object
}

interface Rules<Row extends StoredRecord> extends ReadRules<Row> {
  /** What a new record starts with. */
  create?: (account: Account) => Partial<Row>
  /** Refuses a change with the answered text. */
  refuses?: (account: Account, change: Partial<Row>, row?: Row) => string | undefined
}

const pagingFields = new Set(['pageNum', 'pageSize', 'reasonable'])

/** Ids, states and kinds are short digits; phone numbers and codes are texts, of which a part is enough. */
const isCode = (value: unknown) => typeof value !== 'string' || /^\d{1,6}$/.test(value)

/** People write 上海市 for 上海. */
export const cityName = (text: string) => text.trim().replace(/市$/, '')

/** Whether a row fits the filters of a query: by its whole value for a code, by any part for a text. */
export function matches(record: object, query: Record<string, string>) {
  const row = record as StoredRecord
  return Object.entries(query).every(([field, wanted]) => {
    const value = row[field]
    if (pagingFields.has(field) || !wanted || !(field in row)) return true
    const text = field === 'city' ? cityName(wanted) : wanted
    return isCode(value) ? String(value ?? '') === wanted : String(value).includes(text)
  })
}

/** The page that the query asks for of the rows that fit it. */
export const search = (c: Call, rows: object[], query = c.req.query()) =>
  paged(
    c,
    rows.filter((row) => matches(row, query)),
  )

/** The reading calls over one resource: its list with filters and paging, and one record. */
export function readCalls<Row extends object>(
  { app }: StandIn,
  resource: string,
  rows: Row[],
  { id = 'id' as keyof Row & string, owns = () => true, join = (row) => row }: ReadRules<Row> = {},
) {
  const visible = (c: Call) => rows.filter((row) => owns(row, c.get('account')))
  const find = (c: Call, wanted: unknown) =>
    rows.find((row) => same(row[id], wanted) && owns(row, c.get('account')))

  app.get(`${resource}/list`, (c) =>
    search(
      c,
      visible(c).map((row) => join(row, c.get('account'))),
    ),
  )

  app.get(`${resource}/:id{[0-9]+}`, (c) => {
    const row = find(c, c.req.param('id'))
    return row ? data(c, join(row, c.get('account'))) : refuse(c, '记录不存在')
  })

  return { visible, find }
}

/** The common record calls over one resource: those for reading, and new, changed, deleted. */
export function recordCalls<Row extends StoredRecord>(
  standIn: StandIn,
  resource: string,
  rows: Row[],
  { id = 'id', create = () => ({}), refuses = () => undefined, ...reading }: Rules<Row> = {},
) {
  const { app } = standIn
  const { find } = readCalls(standIn, resource, rows, { id, ...reading })
  const missing = (c: Call) => refuse(c, '记录不存在')

  app.post(resource, async (c) => {
    const record = await body<Row>(c)
    const refusal = refuses(c.get('account'), record)
    if (refusal) return refuse(c, refusal)
    const next = Math.max(0, ...rows.map((row) => Number(row[id]))) + 1
    rows.unshift({ ...record, createTime: now(), ...create(c.get('account')), [id]: next } as unknown as Row)
    return data(c, next)
  })

  app.put(resource, async (c) => {
    const change = await body<Row>(c)
    const row = find(c, change[id])
    if (!row) return missing(c)
    const refusal = refuses(c.get('account'), change, row)
    if (refusal) return refuse(c, refusal)
    // Screens send the fields that they don't know as null: these stay.
    const known = Object.entries(change).filter(([, value]) => value !== null)
    Object.assign(row, Object.fromEntries(known), { updateTime: now() })
    return ok(c)
  })

  app.delete(`${resource}/:ids{[0-9,]+}`, (c) => {
    const wanted = c.req.param('ids').split(',')
    const found = wanted.map((one) => find(c, one))
    if (found.includes(undefined)) return missing(c)
    const refusal = found.map((row) => refuses(c.get('account'), {}, row)).find(Boolean)
    if (refusal) return refuse(c, refusal)
    for (const row of found) rows.splice(rows.indexOf(row!), 1)
    return ok(c)
  })

  return { find }
}
