type Split<Text extends string, Mark extends string> = Text extends `${infer First}${Mark}${infer Rest}`
  ? First | Split<Rest, Mark>
  : Text
type Word<Text extends string> = Exclude<Split<Split<Text, '\n'>, ' '>, ''>
type Misspelt<Text extends string, Row> = Exclude<Word<Text>, keyof Row>

/**
 * A record whose named fields are all there, and empty: the server is sent whole records.
 * `blank<Fee>()('id feeName')`; the type check refuses a name that the record does not have.
 */
export const blank =
  <Row extends object>() =>
  <Text extends string>(
    fields: Misspelt<Text, Row> extends never ? Text : Misspelt<Text, Row>,
    empty: '' | null = '',
  ) =>
    Object.fromEntries(fields.split(/\s+/).map((field) => [field, empty])) as Partial<Row>
