/*
 * Checks the small shared rules by feeding tables of inputs to them and comparing the results. The
 * cases are independent and share no state. Money is checked on two sides, in the app and in the
 * sandbox, because both must reach the same cent.
 */
import { expect, test } from 'vitest'
import { cents } from '~sandbox/money'
import { toneOf } from '@/components/stateTones'
import { sameCode, parseJson } from '@/utils/json'
import { handleTree, rounding, toCents } from '@/utils/format'
import { path } from '@/utils/path'
import { removeEmoji } from '@/utils/removeEmoji'
import { parseTime } from '@/utils/time'
import { isEmail, isEmpty, isIDNo, isPhone } from '@/utils/validate'

// The type counts here: the text '0' becomes '0.00', while the number 0 comes back unchanged.
// 2.675 gives 2.67 because its binary value lies just below the half.
test.each([
  [12.5, '12.50'],
  ['7', '7.00'],
  ['0', '0.00'],
  [0, 0],
  ['', ''],
  [null, null],
  [undefined, undefined],
  [false, false],
  ['面议', '面议'],
  [2.675, '2.67'],
  [' 1e2 ', '100.00'],
])('money %j shows as %j', (value, shown) => expect(rounding(value)).toBe(shown))

// Halves go away from zero, even where the binary value falls short: 8350.5 * 1.03 is 8601.015 on
// paper and is paid as 8601.02.
test.each([
  [8350.5 * 1.03, 8601.02],
  [-1.005, -1.01],
  [1.0049, 1],
  [12_345_678.905, 12_345_678.91],
])('%d is paid as %d', (amount, paid) => {
  expect(toCents(amount)).toBe(paid)
  expect(cents(amount)).toBe(paid)
})

test.each([
  ['2026-01-05 08:03:00', '{y}-{m}-{d}', '2026-01-05'],
  ['2026-01-05', undefined, '2026-01-05 00:00:00'],
  // Moments show as China's clock has them, wherever the phone is.
  [Date.UTC(2026, 0, 4, 16, 3), '{y}年{m}月{d}日 {h}:{i}:{s}', '2026年01月05日 00:03:00'],
  ['2026-01-04T15:59:59.000Z', '{y}-{m}-{d}', '2026-01-04'],
  ['2026-01-05T08:03:00', undefined, '2026-01-05 08:03:00'],
  [undefined, '{y}-{m}-{d}', ''],
  ['不详', '{y}-{m}-{d}', ''],
])('the time %j in %j is %j', (value, pattern, text) => expect(parseTime(value, pattern)).toBe(text))

// Zero, false, a blank and an empty object count as filled in; NaN and an empty array do not.
test.each([
  [isPhone, [13800000000, '19912345678'], ['138000000001', '23800000000', '12800000000', '']],
  [isIDNo, ['110101199001011', '11010119900101123x'], ['1101011990010112']],
  [
    isEmail,
    ['a.b-c@d.example.cn', 'a_1@b.cn'],
    ['a..b@c.cn', '.a@b.cn', 'a@b', 'a@b.c', '王@b.cn', `${'a'.repeat(50)}!`],
  ],
  [isEmpty, [undefined, null, '', NaN, []], [0, false, ' ', {}]],
])('%o', (valid, good: unknown[], bad: unknown[]) => {
  expect(good.filter((value) => !valid(value))).toEqual([])
  expect(bad.filter((value) => valid(value))).toEqual([])
})

test('codes as number and text are the same, missing ones are none', () => {
  expect([sameCode(1, '1'), sameCode('1', '2'), sameCode(null, null), sameCode(undefined, '')]).toEqual([
    true,
    false,
    false,
    false,
  ])
})

test('broken JSON gives the fallback', () => {
  expect(['{"a":1}', '{"a"', '', 'null', undefined].map((text) => parseJson<unknown>(text, 0))).toEqual([
    { a: 1 },
    0,
    0,
    0,
    0,
  ])
})

test('what stands in a path stays one value, but for the commas between ids', () => {
  expect(path`/a/${'x/../y?z#'}/${'1,2'}`).toBe('/a/x%2F..%2Fy%3Fz%23/1,2')
  // A URL parser resolves '..' and also '%2e%2e' as a step up, so the result is parsed and
  // something must still follow /a/.
  expect(new URL(path`/a/${'..'}`, 'https://server.example').pathname).toMatch(/^\/a\/./)
})

// Row 2 comes before its parent, row 1, and is nested all the same. A leaf gets no empty children
// array.
test('a flat list becomes a tree in list order', () => {
  const rows = [
    { id: 2, up: 1 },
    { id: 1, up: 0 },
    { id: 3, up: 2 },
  ]
  expect(handleTree(rows, 'id', 'up')).toEqual([
    { id: 1, up: 0, children: [{ id: 2, up: 1, children: [{ id: 3, up: 2 }] }] },
  ])
})

// Digits and # carry the Unicode Emoji property too, so a filter on that property alone would eat
// the 3 and the #1.
test('emoji go, text stays', () => expect(removeEmoji('3号楼👨‍👩‍👧漏水❗️#1 🇨🇳')).toBe('3号楼漏水#1 '))

// The words overlap: 不同意 contains 同意, and 取消审核中 contains 取消 but is still under way.
test.each([
  ['待维保', 'waiting'],
  ['维保中', 'under-way'],
  ['已维保', 'done'],
  ['取消审核中', 'under-way'],
  ['已取消', 'closed'],
  ['不同意', 'refused'],
])('the state %s is %s', (words, tone) => expect(toneOf(words)).toBe(tone))
