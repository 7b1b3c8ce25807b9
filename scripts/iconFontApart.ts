import type { Plugin } from 'vite'

const fontFace = /@font-face\s*{[^}]*}/g
const font = 'virtual:icon-font.css'

/**
 * The widgets' icon font weighs as much as a screen and would hold up the first paint. It is taken out of the
 * widgets' style and comes as `virtual:icon-font.css`, which the app loads once it shows.
 */
export function iconFontApart(): Plugin {
  return {
    name: 'icon-font-apart',
    enforce: 'pre',
    async resolveId(id) {
      if (id !== font) return
      const icons = await this.resolve('vant/es/icon/index.css')
      return icons && `\0${icons.id}?font.css`
    },
    async load(id) {
      if (!id.startsWith('\0') || !id.endsWith('?font.css')) return
      const css = await this.fs.readFile(id.slice(1, -'?font.css'.length), { encoding: 'utf8' })
      return css.match(fontFace)?.join('\n') ?? ''
    },
    transform(code, id) {
      if (/vant\/es\/icon\/index\.css$/.test(id)) return { code: code.replace(fontFace, ''), map: null }
    },
  }
}
