/** The first of the rows that says the same as a record in these fields, be it as a number or as its text. */
export const findAlike = <Row, Field extends keyof Row>(
  rows: Row[] | undefined,
  record: Partial<Record<NoInfer<Field>, unknown>>,
  ...fields: Field[]
) => rows?.find((row) => fields.every((field) => String(row[field] ?? '') === String(record[field] ?? '')))
