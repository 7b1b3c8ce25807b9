/** Money and other decimals with two places. Nothing, false, the number 0 and plain texts show as they are. */
export function rounding(value: unknown) {
  const shown = typeof value === 'number' ? value !== 0 : typeof value === 'string' && value.trim() !== ''
  return shown && Number.isFinite(Number(value)) ? Number(value).toFixed(2) : value
}

/** A sum without floating-point errors: 400.2, not 400.20000000000005. Anything else stays as it is. */
export const exact = <Value>(value: Value) =>
  (typeof value === 'number' && !Number.isInteger(value) ? Number(value.toPrecision(12)) : value) as Value

/** An amount as a number; a missing one counts nothing. */
export const amount = (value: unknown) => Number(value) || 0

/** An amount to the cent, as it is paid: half a cent counts as one, also where binary numbers hold a bit less. */
export const toCents = (amount: number) =>
  (Math.sign(amount) * Math.round(exact(Math.abs(amount) * 100))) / 100

/** The label under which a dictionary shows a value. */
export const selectDictLabel = (list: { label: string; value: string }[], value: unknown) =>
  list.find((entry) => entry.value === String(value))?.label ?? ''

/** The rows whose parent is not in the list, each holding its child rows under `children`, in list order. */
export function handleTree<Row extends object>(list: Row[], id: keyof Row, parent: keyof Row) {
  type Node = Row & { children?: Node[] }
  const nodes = new Map(list.map((row) => [row[id], { ...row } as Node]))
  const roots: Node[] = []
  for (const node of nodes.values()) {
    const above = nodes.get(node[parent] as Row[keyof Row])
    if (above && above !== node) (above.children ??= []).push(node)
    else roots.push(node)
  }
  return roots
}
