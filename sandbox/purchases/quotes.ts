/*
 * Works out what suppliers ask for the goods chosen in a cost tree, and answers this to staff. The
 * tree is flattened into lines per kind, each available supplier prices these at its own level,
 * and the sum becomes the price of its quote. Sample orders go through the same quotesFor, so they
 * advance the same module-wide code counter as requests do.
 */
import type { PurchaseLine, SupplierQuote } from '@/api/buyOrderApi'
import type { Fee, FeeLine } from '@/api/feeApi'
import { isStaff } from '../accounts'
import { codeOf } from '../dictionaries'
import { cents, total } from '../money'
import { categoryNameOf } from '../partners/contractors'
import { isAvailable } from '../partners/partners'
import { body, data, now, personOf, refuse, type StandIn } from '../standIn'

/** The kinds of goods in a cost tree, by the name under which a quote brings them. */
const kinds = {
  busQelMaterialDepts: 4,
  busQvBasisMaterialDepts: 5,
  busQvSurfaceMaterialDepts: 6,
}

/**
 * Searches the whole tree, since a node of another kind gives no lines itself but may have
 * children that do. A line counts only when it is selected and has a num other than 0.
 */
const chosenLines = (nodes: Fee[], kind: number): FeeLine[] =>
  nodes.flatMap(({ subtable, listChange = [], children = [] }) => [
    ...(Number(subtable) === kind ? listChange.filter(({ isSelect, num }) => isSelect && num) : []),
    ...chosenLines(children, kind),
  ])

/** The line at the supplier's price, which is above or below that of the project's plan. */
function priced(line: FeeLine, level: number): PurchaseLine {
  const { num = 0, taxRate = 13, typeLabel, professionTypeLabel } = line
  // For a unitPrice of 100, level 0.96 and tax rate 13 this gives 96, then 108.48 with tax; with
  // num 10 the totals are 960 and 1084.80.
  const unitPrice = cents((line.unitPrice ?? 0) * level)
  const taxUnitPrice = cents(unitPrice * (1 + taxRate / 100))
  return {
    ...line,
    type: codeOf('qel_material_type', typeLabel) ?? codeOf('qv_surface_material_type', typeLabel),
    professionType: codeOf('qel_material_profession_type', professionTypeLabel),
    taxRate,
    unitPrice,
    taxUnitPrice,
    totalPrice: cents(unitPrice * num),
    taxTotalPrice: cents(taxUnitPrice * num),
  }
}

/**
 * The lowest level must stay first, because the first quote is taken as the best without sorting.
 * The fourth supplier starts again at 0.96.
 */
const levels = [0.96, 0.99, 1.03]
let issued = 0

/** What each admitted supplier asks for the chosen lines of a cost tree. */
export function quotesFor(standIn: StandIn, fees: Fee[]): SupplierQuote[] {
  const chosen = Object.entries(kinds).map(([name, kind]) => [name, chosenLines(fees, kind)] as const)
  return standIn.partners.suppliers
    .filter((supplier) => isAvailable(standIn, supplier))
    .map((supplier, index) => {
      const offered = chosen.map(([name, lines]) => [
        name,
        lines.map((line) => priced(line, levels[index % levels.length]!)),
      ])
      const lines = Object.fromEntries(offered) as Record<keyof typeof kinds, PurchaseLine[]>
      const createdTime = now()
      return {
        supplierId: supplier.supplierId,
        companyName: supplier.companyName,
        typeName: categoryNameOf(supplier),
        zhangqi: supplier.zhangqi,
        creditScore: personOf(standIn, supplier.userId)!.userExtend.creditScore,
        createdTime,
        code: `CG${createdTime.slice(0, 10).replaceAll('-', '')}${String(++issued).padStart(5, '0')}`,
        price: total(
          Object.values(lines)
            .flat()
            .map(({ taxTotalPrice }) => taxTotalPrice),
        ),
        ...lines,
      }
    })
}

export function parse<Value>(text: unknown): Partial<Value> {
  try {
    // A missing text becomes 'undefined', which fails to parse, and the text 'null' parses to
    // null: both end as an empty object, so callers can destructure at once.
    return (JSON.parse(String(text)) as Value | null) ?? {}
  } catch {
    return {}
  }
}

export function quoteCalls(standIn: StandIn) {
  for (const name of ['buyOrderSupplier', 'buyOrderSupplier2']) {
    standIn.app.post(`/bid/buyorder/${name}`, async (c) => {
      if (!isStaff(c.get('account'))) return refuse(c, '没有权限，请联系管理员授权', 403)
      const { zbData } = await body(c)
      const { nkFeeList } = parse<{ nkFeeList: Fee[] }>(zbData)
      // An empty list passes and gives quotes without lines; a missing or unreadable one is
      // refused.
      if (!Array.isArray(nkFeeList)) return refuse(c, '请选择项目清单')
      const listAll = quotesFor(standIn, nkFeeList)
      // The best price is recommended.
      return data(c, { list: listAll.slice(0, 1), listAll })
    })
  }
}
