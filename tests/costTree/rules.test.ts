/*
 * Checks the rules of the cost tree on plain objects, without a screen: what a line costs, how its
 * total reaches the nodes above, what can be chosen and which lines a variant shows. Pricing and
 * choosing change the objects that they are given, so the tests look at their own input
 * afterwards. Amounts are compared exactly, which makes any leftover of floating-point arithmetic
 * fail.
 */
import { expect, test } from 'vitest'
import type { Fee, FeeLine } from '@/api/feeApi'
import { chooseLines, isPartnersLine, kindOf, priceLine, type Kind } from '@/components/costTree/lines'
import { textRows } from '@/components/costTree/lineTexts'
import { isPriced, startChoosing, takeLines } from '@/components/costTree/nodes'
import { shownLines, variants, type Variant } from '@/components/costTree/variants'
import { renovationFees } from '~sandbox/costTree/fees'

test.each<[Kind, FeeLine, FeeLine]>([
  [1, { price: 0.07, count: 3 }, { totalPrice: 0.21 }],
  [3, { price: 12.5, count: 0 }, { totalPrice: 0 }],
  [
    2,
    { mainMaterialPrice: 0.1, assistMaterialPrice: 0.2, laborUnitPrice: 0, num: 3 },
    { comprehensiveUnitPrice: 0.3, totalPrice: 0.9 },
  ],
  [4, { unitPrice: 0.375, num: 3 }, { totalPrice: 1.13 }],
  [5, { unitPrice: 1.005, num: 1 }, { totalPrice: 1 }],
  [6, { unitPrice: 12.5 }, { totalPrice: 0 }],
])('a line of kind %i with %o comes to %o', (kind, line, result) => {
  priceLine(line, kind)
  expect(line).toMatchObject(result)
})

const worth = (totalPrice: number, isSelect = true): FeeLine => ({ totalPrice, isSelect })

// Only the difference moves upwards. A leaf that goes from 4 to 125.5 adds 121.5 to each node
// above it: 14 becomes 135.5 and 19 becomes 140.5. Lines of the top itself replace its own 5 by 7,
// so 19 becomes 21 and nothing below changes.
test.each<[string, string[], FeeLine[], Record<string, number>]>([
  [
    'lines under a leaf',
    ['top', 'middle', 'leaf'],
    [worth(100), worth(25.5)],
    { leaf: 125.5, middle: 135.5, top: 140.5 },
  ],
  [
    'lines that nobody has chosen',
    ['top', 'middle', 'leaf'],
    [worth(100, false)],
    { leaf: 0, middle: 10, top: 15 },
  ],
  ['an unchanged total', ['top', 'middle', 'leaf'], [worth(4)], { leaf: 4, middle: 14, top: 19 }],
  ['lines of a top node, beside what is below it', ['top'], [worth(7)], { leaf: 4, middle: 14, top: 21 }],
])('%s count in every price above them', (_, way, lines, prices) => {
  const leaf: Fee = { feeId: 'leaf', price: 4 }
  const middle: Fee = { feeId: 'middle', price: 14, children: [leaf, { feeId: 'other', price: 10 }] }
  const top: Fee = { feeId: 'top', price: 19, children: [middle] }
  const nodes: Record<string, Fee> = { leaf, middle, top }
  // What the top has of its own so far.
  top.listChange = [worth(5)]
  takeLines(
    way.map((name) => nodes[name]!),
    lines,
  )
  expect(Object.fromEntries(Object.keys(prices).map((name) => [name, nodes[name]!.price]))).toEqual(prices)
  // The node takes over the very array it is given, not a copy.
  expect(nodes[way.at(-1)!]!.listChange).toBe(lines)
})

// 0.1 + 0.2 − 0.1 − 0.2 leaves a tiny amount above 0 in floating point, and with it the node would
// still pass for priced.
test('a price that comes and goes again leaves none behind', () => {
  const [one, other]: Fee[] = [{ feeId: 1 }, { feeId: 2 }]
  const top: Fee = { feeId: 0, children: [one!, other!] }
  takeLines([top, one!], [worth(0.1)])
  takeLines([top, other!], [worth(0.2)])
  takeLines([top, one!], [])
  takeLines([top, other!], [])
  expect(isPriced(top)).toBe(false)
})

test('choosing starts from nothing in every node, and marks exactly what is chosen', () => {
  const lines: FeeLine[] = [
    { id: 9, num: 4, isSelect: true },
    { num: 2, isRed: true },
  ]
  // The server may say that there are no children and lines, or say nothing.
  const bare = JSON.parse('{ "feeId": 3, "children": null, "listChange": null }') as Fee
  const nodes: Fee[] = [
    { feeId: 1, price: 5, children: [{ feeId: 2, price: 5, subtable: '5', listChange: lines }, bare] },
  ]
  startChoosing(nodes)
  expect(nodes).toMatchObject([{ price: 0, children: [{ price: 0 }, { price: 0 }] }])
  // Ids are given out anew by position, so 9 becomes 0, and `numMax` keeps the first quantity as
  // the upper limit for later entries.
  expect(lines).toEqual([
    { id: 0, num: 4, numMax: 4, isSelect: false },
    { id: 1, num: 2, numMax: 2, isSelect: false, isRed: true },
  ])
  chooseLines(lines, [lines[1]!])
  expect(lines.map((line) => line.isSelect)).toEqual([false, true])
})

// An id of 0 is a real one and belongs to the project, so the test must be for a missing id, not
// for a falsy one. The red mark outweighs an id.
test.each<[FeeLine, boolean]>([
  [{ id: 0 }, false],
  [{ id: 0, isRed: true }, true],
  [{ isRed: false }, true],
  [{ id: null }, true],
])('%o is a line of the partner: %s', (line, partners) => expect(isPartnersLine(line)).toBe(partners))

// Where lines are still to be picked, those with nothing left are hidden, even if marked as
// chosen. `subOrder` and the read variants go by the mark alone. An approval shows everything of
// kind 4, but only the chosen lines of kind 6.
test.each<[keyof typeof variants, Kind, string]>([
  ['purchase', 4, 'chosen open'],
  ['bid', 1, 'chosen open'],
  ['subOrder', 4, 'chosen used-up'],
  ['bidRead', 2, 'chosen used-up'],
  ['subOrderRead', 7, 'chosen used-up'],
  ['approval', 4, 'chosen open used-up'],
  ['approval', 6, 'chosen used-up'],
  ['costChange', 1, 'chosen open used-up'],
])('%s shows of kind %i the lines %s', (variant, kind, shown) => {
  const lines: FeeLine[] = [
    { remark: 'chosen', num: 1, count: 1, isSelect: true },
    { remark: 'open', num: 2, count: 2 },
    { remark: 'used-up', num: 0, isSelect: true },
  ]
  expect(
    shownLines(variants[variant], kind, lines)
      .map((line) => line.remark)
      .join(' '),
  ).toBe(shown)
})

test('every field that a line prints is one that lines have', () => {
  // Only nodes without children count as leaves; the others are replaced by what lies below them.
  const leaves = (nodes: Fee[]): Fee[] =>
    nodes.flatMap((node) => (node.children ? leaves(node.children) : [node]))
  const project = leaves(renovationFees())
  const missing = Object.entries<Variant>(variants).flatMap(([name, { lines }]) =>
    project.flatMap((node) =>
      textRows(lines[kindOf(node)] ?? '')
        .flat()
        .filter(({ field }) => field && !(field in node.listChange![0]!))
        .map(({ field }) => `${name} ${node.itemName} ${field}`),
    ),
  )
  expect(missing).toEqual([])
})
