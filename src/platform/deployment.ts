/** File names carry content hashes: another entry script is another build. */
const entryScript = (page: Document) => page.querySelector('script[type=module][src]')?.getAttribute('src')

/** Whether another build has been deployed, and the files that this one has yet to load are gone with that. */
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
