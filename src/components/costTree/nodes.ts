import type { Fee, FeeLine } from '@/api/feeApi'
import { amount, toCents } from '@/utils/format'
import { kindOf, prepareLines } from './lines'

/** The floating-point error that is left when prices come and go is no price. */
export const isPriced = (node: Fee) => toCents(amount(node.price)) !== 0

/**
 * Choosing starts from nothing in every node: the server prices by the chosen lines, also those of nodes that the user
 * never opens.
 */
export function startChoosing(nodes: Fee[]) {
  for (const node of nodes) {
    node.price = 0
    prepareLines(toRaw(node.listChange) ?? [], kindOf(node))
    startChoosing(node.children ?? [])
  }
}

/**
 * Gives the last node of a path its lines. Its price follows the chosen ones, and every node above it on the path
 * changes by the same difference.
 */
export function takeLines(path: Fee[], lines: FeeLine[]) {
  const node = path.at(-1)!
  const before = amount(node.price)
  const chosen = lines.filter((line) => line.isSelect).map((line) => line.totalPrice)
  const below = (node.children ?? []).map((child) => child.price)
  node.listChange = lines
  node.price = toCents([...chosen, ...below].reduce<number>((sum, price) => sum + amount(price), 0))
  const difference = node.price - before
  for (const above of path.slice(0, -1)) above.price = toCents(amount(above.price) + difference)
}
