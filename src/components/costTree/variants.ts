import type { FeeLine } from '@/api/feeApi'
import { quantityField, type Kind } from './lines'
import { baseLayer, item, labour, purchase, quota, surfaceLayer } from './lineTexts'

/** What one kind of cost tree shows, and what its user may do with the lines. */
export interface Variant {
  /** The headings over a node's price and, where there are two, over its changed price. */
  prices: string[]
  /** How a line reads, by kind. A node of another kind opens no lines. */
  lines: Partial<Record<Kind, string>>
  /** Choosing starts with no line chosen and every price at 0. Without a use the lines are only read. */
  use?: 'choose' | 'edit'
  /** What a node without a price takes off the screen: its own row alone, or all that is below it too. */
  unpricedHides?: 'row' | 'branch'
  /** The top nodes show without a price too. */
  topAlwaysShows?: true
  /** Kinds that show all their lines; the others show the chosen ones. */
  showsAll?: Kind[]
  /** Kinds whose lines show red where a partner has added or changed them. */
  marksPartners?: Kind[]
  /** Shows the lines in force and the changed ones apart. */
  comparesLines?: true
  /** Shows the blank fee template where there is no tree yet. */
  fallsBackToTemplate?: true
  /** A missing price reads as 0. */
  missingIsZero?: true
}

const read: Variant = {
  prices: ['价格'],
  unpricedHides: 'branch',
  topAlwaysShows: true,
  marksPartners: [7],
  lines: {
    1: item,
    2: quota.plain,
    3: item,
    4: purchase.plain,
    5: baseLayer.plain,
    6: surfaceLayer.plain,
    7: labour,
  },
}

export const variants = {
  /** A purchase order takes materials over from a project. */
  purchase: {
    prices: ['内控价格'],
    use: 'choose',
    lines: { 4: purchase.purchase, 5: baseLayer.purchase, 6: surfaceLayer.purchase },
  },
  /** A bid order takes lines over from a project. */
  bid: {
    prices: ['价格'],
    use: 'choose',
    lines: {
      1: item,
      2: quota.bid,
      3: item,
      4: purchase.plain,
      5: baseLayer.plain,
      6: surfaceLayer.plain,
    },
  },
  /** A partner prices its offer. */
  subOrder: {
    prices: ['价格'],
    use: 'edit',
    unpricedHides: 'branch',
    marksPartners: [1, 2, 3, 4, 5, 6],
    lines: {
      1: item,
      2: quota.subOrder,
      3: item,
      4: purchase.plain,
      5: baseLayer.subOrder,
      6: surfaceLayer.subOrder,
    },
  },
  bidRead: read,
  subOrderRead: { ...read, marksPartners: [1, 2, 3, 4, 5, 6, 7] },
  approval: {
    prices: ['内控价格'],
    unpricedHides: 'row',
    showsAll: [2, 4, 5],
    marksPartners: [7],
    lines: {
      1: item,
      2: quota.approval,
      3: item,
      4: purchase.approval,
      5: baseLayer.approval,
      6: surfaceLayer.approval,
      7: labour,
    },
  },
  costChange: {
    prices: ['内控价格', '成本变更'],
    unpricedHides: 'row',
    showsAll: [1, 2, 3, 4, 5, 6],
    comparesLines: true,
    fallsBackToTemplate: true,
    lines: {
      1: item,
      2: quota.costChange,
      3: item,
      4: purchase.plain,
      5: baseLayer.plain,
      6: surfaceLayer.plain,
    },
  },
  completionCost: { prices: ['内控价格', '成本变更'], missingIsZero: true, lines: {} },
} satisfies Record<string, Variant>

/** The lines that a list shows when it opens, in their order. */
export function shownLines({ use, showsAll }: Variant, kind: Kind, lines: FeeLine[]) {
  if (use === 'choose') return lines.filter((line) => line[quantityField(kind)])
  return showsAll?.includes(kind) ? lines : lines.filter((line) => line.isSelect)
}
