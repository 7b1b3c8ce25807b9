/** File names carry content hashes: another entry script is another build. */
const entryScript = (page: Document) => page.querySelector('script[type=module][src]')?.getAttribute('src')

/**
 * Which build the server has: another one than this means that the files which this one has yet to load are gone.
 * Nothing while it is out of reach.
 */
export async function deployedBuild(): Promise<'this' | 'another' | undefined> {
  try {
    const reply = await fetch(location.href, { cache: 'no-store', signal: AbortSignal.timeout(10_000) })
    const page = new DOMParser().parseFromString(await reply.text(), 'text/html')
    const latest = reply.ok && entryScript(page)
    if (latest) return latest === entryScript(document) ? 'this' : 'another'
  } catch {
    // Whoever asks knows what that means.
  }
}
