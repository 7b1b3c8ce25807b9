import type { InjectionKey } from 'vue'

/** Tells the fields below that they filter a list: their choice can be taken back. */
export const filterKey: InjectionKey<true> = Symbol('filter')
