/**
 * What phones of 2021 lack, as far as the client and its packages use it. Only they load this with the client, see
 * `main.ts`; the worker that reads PDF files always does.
 */

function add(owner: object, functions: Record<string, unknown>) {
  for (const [name, value] of Object.entries(functions)) {
    if (!(name in owner)) Object.defineProperty(owner, name, { value, writable: true, configurable: true })
  }
}

/** Plain records and lists, of which the client's filters are made. */
function copy(value: unknown): unknown {
  if (Array.isArray(value)) return value.map(copy)
  if (Object.prototype.toString.call(value) !== '[object Object]') return value
  return Object.fromEntries(Object.entries(value as object).map(([name, part]) => [name, copy(part)]))
}

function at<Item>(this: ArrayLike<Item>, index: number) {
  return this[index < 0 ? this.length + index : index]
}

add(globalThis, {
  structuredClone: copy,
  async createImageBitmap(file: Blob) {
    const picture = new Image()
    picture.src = URL.createObjectURL(file)
    await picture.decode().finally(() => URL.revokeObjectURL(picture.src))
    return picture
  },
})
add(Array.prototype, { at })
add(Object.getPrototypeOf(Uint8Array.prototype), { at })
add(Object, { hasOwn: (owner: object, name: string) => Object.prototype.hasOwnProperty.call(owner, name) })
add(URL, {
  canParse(address: string, base?: string) {
    try {
      return Boolean(new URL(address, base))
    } catch {
      return false
    }
  },
})
add(AbortSignal, {
  timeout(milliseconds: number) {
    const ended = new AbortController()
    setTimeout(() => ended.abort(), milliseconds)
    return ended.signal
  },
})

// `base.css` keeps taps away from what is inert; the field that has the keyboard gives it up. A worker has no page.
if (typeof HTMLElement !== 'undefined' && !('inert' in HTMLElement.prototype)) {
  Object.defineProperty(HTMLElement.prototype, 'inert', {
    configurable: true,
    get(this: HTMLElement) {
      return this.hasAttribute('inert')
    },
    set(this: HTMLElement, isInert: boolean) {
      this.toggleAttribute('inert', isInert)
      const { activeElement } = document
      if (isInert && activeElement instanceof HTMLElement && this.contains(activeElement))
        activeElement.blur()
    },
  })
}

export {}
