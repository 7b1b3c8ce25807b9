import { usePagedList } from './usePagedList'

/** A page of an older list call, which takes its page as two numbers and answers the rows alone. */
type OlderPage<Row> = (pageNum: number, pageSize: number) => Promise<Row[] | ''>

/** A growing list over an older list call: `const messages = listPaging(getMsgList)`. */
export const listPaging = <Row>(fetchPage: OlderPage<Row>, pageSize = 10) =>
  usePagedList<Row, object>((query) => fetchPage(query.pageNum, query.pageSize), {}, { pageSize })

/** The same with 20 rows a page, as the second list of a screen has them. */
export const listPaging2 = <Row>(fetchPage: OlderPage<Row>) => listPaging(fetchPage, 20)
