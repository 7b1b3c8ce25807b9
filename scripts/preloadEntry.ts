/*
 * Walks the finished bundle from the chunk whose source module path ends with `screen` through its
 * static imports, and returns one head link for each script and style found.
 */
import type { HtmlTagDescriptor, Plugin } from 'vite'

/**
 * Lets the browser fetch the entry screen together with the app instead of after it: nearly every visit starts there.
 */
export function preloadEntry(screen: string): Plugin {
  return {
    name: 'preload-entry-screen',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle = {}, chunk: app }) {
        const files = new Map<string, HtmlTagDescriptor>()
        const add = (href: string, attrs: Record<string, string>) =>
          files.set(href, {
            tag: 'link',
            attrs: { ...attrs, href: `./${href}`, crossorigin: true },
            injectTo: 'head',
          })
        const collect = (name: string) => {
          const chunk = bundle[name]
          // A name already in `files` ends the walk, so it must be added before the recursion
          // below, or circular imports would never finish.
          if (chunk?.type !== 'chunk' || files.has(name) || name === app?.fileName) return
          add(name, { rel: 'modulepreload' })
          for (const style of chunk.viteMetadata?.importedCss ?? [])
            add(style, { rel: 'preload', as: 'style' })
          // `imports` names static imports only; chunks imported dynamically get no link from
          // here.
          chunk.imports.forEach(collect)
        }
        for (const chunk of Object.values(bundle)) {
          if (chunk.type === 'chunk' && chunk.facadeModuleId?.endsWith(screen)) collect(chunk.fileName)
        }
        return [...files.values()]
      },
    },
  }
}
