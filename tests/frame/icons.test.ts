import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'

const read = (file: string) => readFileSync(file, 'utf8')
const found = (text: string, pattern: RegExp) => [...text.matchAll(pattern)].map(([, part]) => part!)

/** The icons that a file names: in an attribute, among the choices of a bound one, or in a table. */
const iconsIn = (text: string) => [
  ...found(text, /(?:<van-icon[^>]*?\sname|\s(?:\w+-)?icon)="([\w-]+)"/g),
  ...found(text, /(?:<van-icon[^>]*?\s:name|\s:(?:\w+-)?icon)="([^"]+)"/g).flatMap((bound) =>
    found(bound, /(?:^|[?:] )'([\w-]+)'/g),
  ),
  ...found(text, /\bicon(?::| =) '([a-z-]+)'/g),
  ...found(text, /\bicons = \[(.*)\]/g).flatMap((list) => found(list, /'([\w-]+)'/g)),
]

// A button whose icon is unknown is there for a test, and for nobody else.
test('every icon that is named is in the icon font', () => {
  const font = found(read('node_modules/vant/es/icon/index.css'), /\.van-icon-([\w-]+):before/g)
  const named = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((file) => file.endsWith('.vue'))
    .flatMap((file) => iconsIn(read(`src/${file}`)).map((icon) => ({ file, icon })))
  expect(named).not.toEqual([])
  expect(named.filter(({ icon }) => !font.includes(icon))).toEqual([])
})
