/** Rows from a text table: the fields' names in the first line, then one record a line. Plain numbers become numbers. */
export function table<Row>(text: string): Row[] {
  const [names = [], ...rows] = text
    .trim()
    .split('\n')
    .map((row) => row.split('|').map((cell) => cell.trim()))
  const value = (cell: string) => (/^(0|[1-9]\d*)(\.\d+)?$/.test(cell) ? Number(cell) : cell)
  return rows.map((row) => Object.fromEntries(names.map((name, i) => [name, value(row[i] ?? '')])) as Row)
}
