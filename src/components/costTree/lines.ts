import type { Fee, FeeLine } from '@/api/feeApi'
import { amount } from '@/utils/format'

/**
 * What the lines of a node are: 1 management items, 2 work by quota, 3 reserve items, 4 purchases, 5 purchases for the
 * base layer, 6 purchases for the surface layer, 7 labour by quota.
 */
export type Kind = 1 | 2 | 3 | 4 | 5 | 6 | 7

/** The server sends the kind as a number or as its text; a node without lines has none that is known here. */
export const kindOf = (node: Fee) => Number(node.subtable) as Kind

const isItem = (kind: Kind) => kind === 1 || kind === 3

export const quantityField = (kind: Kind) => (isItem(kind) ? 'count' : 'num')
export const unitPriceField = (kind: Kind) =>
  isItem(kind) ? 'price' : kind === 2 ? 'comprehensiveUnitPrice' : 'unitPrice'

/** To the cent as the server's lines have it: by the binary number, which for 1.005 lies below the half. */
const rounded = (value: number) => Number(value.toFixed(2))

/** Works the line's total out anew after one of its numbers has changed. */
export function priceLine(line: FeeLine, kind: Kind) {
  if (kind === 2) {
    const { mainMaterialPrice, assistMaterialPrice, laborUnitPrice } = line
    line.comprehensiveUnitPrice = rounded(
      amount(mainMaterialPrice) + amount(assistMaterialPrice) + amount(laborUnitPrice),
    )
  }
  line.totalPrice = rounded(amount(line[unitPriceField(kind)]) * amount(line[quantityField(kind)]))
}

/** Makes lines ready to be chosen from: none is chosen yet, and none can grow beyond the quantity it has now. */
export function prepareLines(lines: FeeLine[], kind: Kind) {
  lines.forEach((line, place) => {
    line.id = place
    line.isSelect = false
    line[isItem(kind) ? 'countMax' : 'numMax'] = line[quantityField(kind)]
  })
}

/** Chooses these of the lines and no others. */
export function chooseLines(lines: FeeLine[], chosen: FeeLine[]) {
  for (const line of lines) line.isSelect = chosen.includes(line)
}

/** The partner's own work on an offer: what it has added or changed, and may change again. */
export const isPartnersLine = ({ id, isRed }: FeeLine) => id === undefined || id === null || Boolean(isRed)
