import { recordSet } from './recordSet'

/** A thank-you letter; `msg` is HTML. */
export interface Praise {
  icon?: string
  title?: string
  msg?: string
  month?: string | number
  year?: string | number
}

export const { listPraise } = recordSet<Praise>()('/plat/praise', 'Praise')
