import { getCurrentScope, reactive, shallowRef, toRaw, type ShallowRef } from 'vue'
import { warnUnlessReported } from '@/utils/reported'
import { isUnanswered, type Paged } from '@/utils/request'
import { overtaken, useLatest } from './useLatest'
import { usePage } from './usePage'

/** A page as the endpoints answer it; the older ones answer the rows alone, or the empty text for none. */
type Answer<Row> = (Pick<Paged<Row>, 'rows'> & { total?: number }) | Row[] | ''

export interface PagedListOptions<Filters> {
  pageSize?: number
  /** "grow" adds each page below the last one, "replace" shows one page at a time. */
  pages?: 'grow' | 'replace'
  /** What coming back to the screen does: nothing, or loading the list again from its first page. */
  onReturn?: 'keep' | 'reload'
  /** What 重置 does with the filters, where it is more than putting them back to their start values. */
  onReset?: (filters: Filters) => void
  /** A list that waits for its first `reload()`, because its filters are not known yet. */
  lazy?: boolean
}

export interface PagedList<Row, Filters = object> {
  readonly rows: Row[]
  readonly total: number
  /** The filters as the user edits them; they take effect with `search` and `refresh`, for all pages from then on. */
  query: Filters
  readonly state: 'idle' | 'loading' | 'done' | 'error'
  readonly pageNum: number
  readonly pageSize: number
  readonly pages: 'grow' | 'replace'
  readonly refreshing: boolean
  /** The next page; after a failure the one that failed. */
  more(): Promise<void>
  /** Shows a page of a list that replaces page by page. */
  turnTo(pageNum: number): Promise<void>
  /** The first page with the filters as they stand; what the former ones have found is gone at once. */
  search(): Promise<void>
  reset(): Promise<void>
  /** The same page for another subject than before: what stands there is gone at once. */
  restart(): Promise<void>
  /** The same rows again, with the filters of the last search; they stay until the new ones have come. */
  reload(): Promise<void>
  /** The first page on pulling down, with the filters as they stand. */
  refresh(): Promise<void>
}

const rowsOf = <Row>(answer: Answer<Row>): Row[] =>
  (Array.isArray(answer) ? answer : answer && answer.rows) || []

/** Filters that an endpoint does not know: neither its rows have them nor does its query name them. */
type Misspelt<Filters, Row, Fetch> = Fetch extends (query: infer Query) => unknown
  ? Exclude<keyof Filters, keyof Row | keyof Query>
  : never

/**
 * A list that comes page by page: `const list = usePagedList(listFee, { feeName: '' })`, shown by
 * `<PagedList :list="list">`. The answer to an older query never reaches the rows; a failed page ends the loading
 * and is the next one asked for.
 */
export function usePagedList<Row, Filters extends object, Fetch = unknown>(
  fetchPage: Fetch &
    ((query: NoInfer<Filters> & { pageNum: number; pageSize: number }) => Promise<Answer<Row>>),
  filters: Filters & { [Field in Misspelt<Filters, Row, Fetch>]?: { misspelt: Field } } = {} as Filters,
  { pageSize = 10, pages = 'grow', onReturn = 'keep', onReset, lazy = false }: PagedListOptions<Filters> = {},
): PagedList<Row, Filters> {
  const start = structuredClone(filters)
  const query = reactive(structuredClone(filters)) as Filters
  let searched = start

  const rows = shallowRef<Row[]>([]) as ShallowRef<Row[]>
  const total = shallowRef(0)
  const pageNum = shallowRef(0)
  const state = shallowRef<PagedList<Row>['state']>('idle')
  const refreshing = shallowRef(false)
  const latest = useLatest()
  /** The page that `more` asks for: the one below the rows, or the one that has failed. */
  let next = 1

  const scope = getCurrentScope()
  let patience = 5000
  /** The rows that stand there may be untrue by now, and the message is out of sight below them. */
  function tryAgain(wanted: number, upTo: number) {
    const isDue = () => scope?.active && state.value === 'error' && next === wanted
    setTimeout(() => void (isDue() && load(wanted, upTo)), patience)
    patience *= 2
  }

  /** Loads a page, or as many as `upTo` tells in one. */
  async function load(wanted: number, upTo = wanted) {
    const size = pageSize * (upTo - wanted + 1)
    next = wanted
    state.value = 'loading'
    try {
      const answer = await latest(fetchPage({ ...searched, pageNum: wanted, pageSize: size }))
      let page = rowsOf(answer)
      const count = Array.isArray(answer) || !answer ? undefined : answer.total
      // What a server leaves out of so large a page comes in the usual ones.
      while (upTo > wanted && count && page.length < Math.min(size, count)) {
        const full = Math.floor(page.length / pageSize)
        const more = rowsOf(await latest(fetchPage({ ...searched, pageNum: full + 1, pageSize })))
        if (full * pageSize + more.length <= page.length) break
        page = [...page.slice(0, full * pageSize), ...more]
      }
      // The list has become shorter than it was.
      if (pages === 'replace' && !page.length && wanted > 1 && count !== undefined)
        return await load(Math.min(wanted - 1, Math.ceil(count / pageSize) || 1))
      rows.value = pages === 'grow' && wanted > 1 ? [...rows.value, ...page] : page
      total.value = count ?? rows.value.length
      pageNum.value = upTo
      next = upTo + 1
      const last = count === undefined ? page.length < size : !page.length || rows.value.length >= count
      state.value = pages === 'grow' && last ? 'done' : 'idle'
      patience = 5000
    } catch (failure) {
      if (failure === overtaken) return
      warnUnlessReported(failure)
      // The rows stay as they were.
      state.value = 'error'
      const isOld = rows.value.length && wanted <= pageNum.value
      if (isOld && isUnanswered(failure) && !refreshing.value) tryAgain(wanted, upTo)
    }
    refreshing.value = false
  }

  /** Whoever has read as far as the third page finds its rows again. */
  const reload = () => load(1, pages === 'grow' ? pageNum.value || 1 : 1)

  async function search() {
    searched = structuredClone(toRaw(query))
    rows.value = []
    total.value = 0
    pageNum.value = 0
    await reload()
  }

  async function restart() {
    searched = structuredClone(toRaw(query))
    rows.value = []
    total.value = 0
    await load(pageNum.value || 1)
  }

  async function reset() {
    Object.assign(query, structuredClone(start))
    onReset?.(query)
    await search()
  }

  async function refresh() {
    refreshing.value = true
    searched = structuredClone(toRaw(query))
    await load(1)
  }

  async function more() {
    // Scrolling starts no list that still waits for its filters.
    const isWaiting = state.value === 'idle' && !pageNum.value
    if (!isWaiting && state.value !== 'loading' && state.value !== 'done')
      await (next === 1 ? reload() : load(next))
  }

  if (!lazy) void reload()
  if (onReturn === 'reload') usePage().onShow((first) => void (first || reload()))

  return reactive({
    rows,
    total,
    query,
    state,
    pageNum,
    pageSize,
    pages,
    refreshing,
    more,
    turnTo: load,
    search,
    reset,
    restart,
    reload,
    refresh,
  }) as PagedList<Row, Filters>
}
