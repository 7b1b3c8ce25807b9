import type { InjectionKey, ShallowRef } from 'vue'
import type { Fee } from '@/api/feeApi'
import type { Variant } from './variants'

/** What the nodes of a tree know of the one tree that holds them. */
export interface TreeContext {
  variant: Variant
  /** From the top down to the node whose lines are open; empty while none are. */
  opened: Readonly<ShallowRef<Fee[]>>
  openLines(path: Fee[], lines?: 'list' | 'listChange'): void
}

export const treeKey: InjectionKey<TreeContext> = Symbol('cost tree')
