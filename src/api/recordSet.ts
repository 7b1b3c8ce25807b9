import { path, type Id } from '@/utils/path'
import { request, type Paged, type Reply } from '@/utils/request'

type RecordSet<Row, Entity extends string> = Record<
  `list${Entity}`,
  (query?: object) => Promise<Paged<Row>>
> &
  Record<`get${Entity}`, (id: Id) => Promise<Reply<Row>>> &
  Record<`add${Entity}` | `update${Entity}`, (record: Partial<Row>) => Promise<Reply>> &
  Record<`del${Entity}`, (ids: Id) => Promise<Reply>>

/**
 * The five calls that nearly every resource has, named after its entity:
 * `export const { listFee, getFee } = recordSet<Fee>()('/business/fee', 'Fee')`.
 * Several ids to delete go as one text, joined with ",".
 */
export const recordSet =
  <Row>() =>
  <Entity extends string>(resource: string, entity: Entity) =>
    ({
      [`list${entity}`]: (query: object = {}) => request({ url: `${resource}/list`, params: query }),
      [`get${entity}`]: (id: Id) => request({ url: resource + path`/${id}` }),
      [`add${entity}`]: (record: object) =>
        request({ url: resource, method: 'post', data: record, adds: record }),
      [`update${entity}`]: (record: object) => request({ url: resource, method: 'put', data: record }),
      [`del${entity}`]: (ids: Id) => request({ url: resource + path`/${ids}`, method: 'delete' }),
    }) as RecordSet<Row, Entity>
