export type Figures = Record<string, string | number | null | undefined>

/** How many rows there are of each kind. */
export function countBy<Row>(rows: Row[], kind: (row: Row) => unknown): Record<string, number> {
  const counts: Record<string, number> = {}
  for (const row of rows) {
    const name = String(kind(row) || '其他')
    counts[name] = (counts[name] ?? 0) + 1
  }
  return counts
}

/** The place of each row by a figure, the highest first; equal ones share theirs. */
export function ranked<Row extends Figures, Rank extends string>(rows: Row[], by: keyof Row, rank: Rank) {
  return rows.map((row) => ({
    ...row,
    [rank]: 1 + rows.filter((other) => Number(other[by]) > Number(row[by])).length,
  })) as (Row & Record<Rank, number>)[]
}
