/** What a refund's service costs beside its lines, as the project group has written it. */
export interface FeeRow {
  subject: string
  describes: string
  unitPrice: string | number
  num: string | number
  totalPrice: string | number
  remarks: string
}
