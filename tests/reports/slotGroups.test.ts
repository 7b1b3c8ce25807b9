/*
 * Checks how buildSlotGroups merges the photos that items ask for with those taken last time. The
 * table writes both sides in shorthand: itemsOf and takenOf expand the input, and short flattens
 * the resulting groups for comparison.
 */
import { expect, test } from 'vitest'
import { buildSlotGroups, type SlotGroup } from '@/design/xianchang/slotGroups'

/** Items by name, their photos as marks: "0" is taken once, "1" for each report. */
const itemsOf = (slots: Record<string, string>) =>
  Object.entries(slots).map(([name, marks], id) => ({
    id,
    name,
    picNumListJson:
      marks && JSON.stringify([...marks.trim()].map((isCycle) => ({ isCycle, description: name }))),
  }))

const takenOf = (photos: Record<string, string[]>) =>
  Object.entries(photos).map(([name, taken]) => ({
    name,
    list: taken.map((imgUrl) => ({ imgUrl, text: '' })),
    flag: true,
    sort: 1,
  }))

/**
 * Joining hides the number of slots in one case: two empty slots read "," but one empty slot reads
 * "", just like none. Flag and sort then tell them apart, as with "c" (true, 2) and the item
 * without photos (false, 11). A group with nothing left to take has ten added to its position, so
 * a complete first item sorts as 11, behind the second at 2.
 */
const short = (groups: SlotGroup[]) =>
  groups.map(({ name, list, flag, sort }) => [name, list.map(({ imgUrl }) => imgUrl).join(), flag, sort])

test.each([
  [
    'a first report asks for every photo',
    { a: '01', b: '', c: '0' },
    {},
    [
      ['a', ',', true, 1],
      ['c', '', true, 2],
    ],
  ],
  [
    'what is complete is taken over and stands behind',
    { a: '00', b: '1' },
    { a: ['x', 'y'], b: ['z'] },
    [
      ['b', '', true, 2],
      ['a', 'x,y', false, 11],
    ],
  ],
  ['lasting photos stand beside those to take', { a: '01' }, { a: ['x', 'y'] }, [['a', 'x,', true, 1]]],
  ['a photo that was missing is asked for again', { a: '00' }, { a: ['', 'y'] }, [['a', ',y', true, 1]]],
  ['other photos than last time start anew', { a: '00' }, { a: ['x'] }, [['a', ',', true, 1]]],
  ['an item without photos has nothing to ask for', { a: ' ' }, {}, [['a', '', false, 11]]],
])('%s', (_, slots, taken, groups) => {
  expect(short(buildSlotGroups(itemsOf(slots), takenOf(taken as Record<string, string[]>)))).toEqual(groups)
})
