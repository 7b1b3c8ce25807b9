import type { OpSale } from '@/api/opSaleApi'

/** The numbers of the pictures that a refund has room for, the customer's as well as each reviewer's. */
export const places = [1, 2, 3, 4, 5] as const

/** The proofs that the project group or the regional manager has given for a refusal, joined with ",". */
export const refusalProofs = (sale: OpSale, side: 'project' | 'manager') =>
  places.flatMap((place) => sale[`${side}RejectPic0${place}`] || []).join(',')

/** Why a refund was refused; nothing where it was not. */
export function refusalOf(sale: OpSale) {
  const side = (['project', 'manager'] as const).find((one) => sale[`${one}IsAgree`] === '1')
  return side && { reason: sale[`${side}RejectReason`], proofs: refusalProofs(sale, side) }
}
