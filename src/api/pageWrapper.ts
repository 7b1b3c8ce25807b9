/** The paging fields of the older list calls, which count on `reasonable` being off. */
export const page = (pageNum: number, pageSize: number) => ({ pageNum, pageSize, reasonable: false })

/** The list, or the empty text where there is nothing in it: what the callers of the older list calls test for. */
export const rowsOrText = <Row>(rows: Row[] | null | undefined): Row[] | '' => (rows?.length ? rows : '')
