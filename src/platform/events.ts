/** An article to open, with its cover. */
export interface ArticleLink {
  articleId: number | string
  title: string
  img?: string
}

/** The events of the global event bus, by name. A module that emits one adds it here. */
export interface GlobalEvents {
  /** What a service article offers beside itself. */
  getServiceArr: {
    serviceArr: ArticleLink[]
    moreServiceArr?: ArticleLink[]
    BrandArr: ArticleLink[]
  }
  /** The number of unread messages. */
  initMsgCount: number
  /** Somebody has signed in or registered. */
  initUserInfo: undefined
  /** What shows may be outdated: a step has failed and may have been done all the same, or nobody heard its answer. */
  stepInDoubt: undefined
}

type Listener<Name extends keyof GlobalEvents> = (value: GlobalEvents[Name]) => void

const listeners = new Map<keyof GlobalEvents, Set<Listener<never>>>()

export function emit<Name extends keyof GlobalEvents>(name: Name, value: GlobalEvents[Name]) {
  for (const listener of [...(listeners.get(name) ?? [])]) (listener as Listener<Name>)(value)
}

/** Answers the function that ends the listening. */
export function listen<Name extends keyof GlobalEvents>(name: Name, listener: Listener<Name>): () => void {
  const heard = listeners.get(name) ?? new Set()
  listeners.set(name, heard.add(listener))
  return () => void heard.delete(listener)
}
