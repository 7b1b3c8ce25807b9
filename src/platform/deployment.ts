/** The build names its files by their content: another entry script is another client. */
const entryScript = (page: Document) => page.querySelector('script[type=module][src]')?.getAttribute('src')

/** Whether the server has another client by now, and with that no longer the files that this one has yet to load. */
export async function isOutdated(): Promise<boolean> {
  try {
    const reply = await fetch(location.href, { cache: 'no-store', signal: AbortSignal.timeout(10_000) })
    const page = new DOMParser().parseFromString(await reply.text(), 'text/html')
    const latest = reply.ok && entryScript(page)
    return Boolean(latest) && latest !== entryScript(document)
  } catch {
    return false
  }
}
