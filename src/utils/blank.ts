/** A record whose named fields are all there, and empty: the server is sent whole records. */
export const blank = <Row extends object>(fields: string, empty: '' | null = '') =>
  Object.fromEntries(fields.split(/\s+/).map((field) => [field, empty])) as Partial<Row>
