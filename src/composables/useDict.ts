import { reactive } from 'vue'
import type { DictRow } from '@/api/dictApi'
import { useDictStore } from '@/store/dict'
import { useContent, type Content } from './useContent'

/** One entry of a dictionary: the text to show for a stored value. */
export interface DictData {
  label: string
  value: string
  raw: DictRow
}

export interface Dict<Type extends string> {
  /** The entries of each type in the server's order, empty until they arrive. */
  type: Record<Type, DictData[]>
  /** The same for a `PickField`, which waits for them, and asks again where they did not come. */
  choices: Record<Type, Content<DictData[]>>
  /** For each type, the label of every value. */
  label: Record<Type, Record<string, string>>
  reloadDict(type: Type): Promise<DictData[]>
}

/** The dictionaries a screen needs: `const dict = useDict('order_status')`, then `dict.type.order_status`. */
export function useDict<Type extends string>(...types: Type[]) {
  return load(types, false)
}

/** The same for the mall, and where partners and customers register: from the address that is open to all. */
export function useOpenDict<Type extends string>(...types: Type[]) {
  return load(types, true)
}

function load<Type extends string>(types: Type[], open: boolean): Dict<Type> {
  const each = <Value>(start: (name: Type) => Value) =>
    reactive(Object.fromEntries(types.map((name) => [name, start(name)]))) as Record<Type, Value>
  const type = each<DictData[]>(() => [])
  const label = each<Record<string, string>>(() => ({}))

  async function reloadDict(name: Type) {
    if (!types.includes(name)) throw new Error(`the dict meta of ${name} was not found`)
    const rows = await useDictStore().rowsOf(name, { open })
    const entries = rows.map((raw) => ({ label: raw.dictLabel, value: raw.dictValue, raw }))
    // In place: a screen may have handed the list itself to a picker.
    type[name].splice(0, Infinity, ...entries)
    Object.assign(label[name], Object.fromEntries(entries.map((entry) => [entry.value, entry.label])))
    return type[name]
  }

  // A failed load has shown its message and leaves the list empty; the next screen asks again.
  const choices = each((name) => useContent(() => reloadDict(name)))
  return { type, choices, label, reloadDict }
}
