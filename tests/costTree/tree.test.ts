/*
 * Mounts one or more cost trees in a small host and works them through DOM events as a user would.
 * A tree gets its list as `nkFeeList` and hands it back through `nkOk`; the host records that
 * list, stores it and so passes it down again. The tests check that this round trip loses no
 * choice and that trees do not disturb each other. The helpers wait for the screen to settle after
 * each action, so what is read next is up to date.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createApp, defineComponent, h, shallowRef, type App, type Component } from 'vue'
import { createPinia } from 'pinia'
import type { Fee, FeeLine } from '@/api/feeApi'
import { NkBid, NkCompletionCost, NkCost, NkPurchase, NkSubOrder } from '@/components/costTree/trees'
import { providePage } from '@/composables/usePage'
import * as feedback from '@/platform/feedback'
import type { Screen } from '@/platform/navigation'
import { serverAnswers } from '../api/calls'
import { pass, settled } from '../openScreen'

let app: App | undefined
// Runs after a failed test too, so that no tree stays mounted for the next one; `app` is still
// undefined if nothing was mounted.
afterEach(() => app?.unmount())

/**
 * The total is not worked out here: whoever changes the quantity or the price has to give a
 * fitting `totalPrice` as well.
 */
const line = (change: FeeLine = {}): FeeLine => ({ num: 10, unitPrice: 2, totalPrice: 20, ...change })
const project = (subtable: number, ...listChange: FeeLine[]): Fee[] => [
  {
    feeId: 1,
    itemName: '项目',
    price: 20,
    children: [{ feeId: 2, itemName: '材料', price: 20, subtable, listChange }],
  },
]

/** A screen that shows trees and stores each list that it is handed back, in a reactive proxy of its own. */
async function screenWith(...trees: [tree: Component, list: Fee[]][]) {
  // A shallow ref leaves the first list as the plain object it is, so tests can compare it by
  // identity.
  const hosts = trees.map(([tree, list]) => ({ tree, list: shallowRef(list), handedBack: [] as Fee[][] }))
  const place = document.createElement('div')
  document.body.append(place)
  const screen = defineComponent(() => {
    providePage({ backKey: [] } as Partial<Screen> as Screen)
    return () =>
      hosts.map((host) =>
        h(host.tree, {
          nkFeeList: host.list.value,
          onNkOk: (list: Fee[]) => {
            host.handedBack.push(list)
            // The tree gets back a proxy and not the object that it handed out, and must still
            // recognise its own list.
            host.list.value = reactive(list)
          },
        }),
      )
  })
  app = createApp(screen)
  app.use(createPinia())
  app.mount(place)
  await settled()

  const seen = (selector: string, index = 0) =>
    [...place.querySelectorAll('.cost-tree')][index]!.querySelectorAll<HTMLElement>(selector)
  return {
    hosts,
    /** The rows of a tree, each as its texts. */
    rows: (index = 0) => [...seen('.node', index)].map((row) => row.textContent!.trim()),
    lines: (index = 0) => seen('li', index),
    async tap(text: string, index = 0) {
      const named = [...seen('button', index)].filter((button) => button.textContent!.trim() === text)
      // The last button of that name is meant, as several can bear the same text.
      named.at(-1)!.click()
      await settled()
    },
    async choose(place: number, index = 0) {
      seen('li', index)[place]!.click()
      await settled()
    },
    async enter(label: string, value: string, place = 0) {
      // The label sits either on the input itself or on an element around it.
      const box = seen(`[aria-label^="${label}"]`)[place]!
      const input = box.matches('input') ? (box as HTMLInputElement) : box.querySelector('input')!
      input.value = value
      input.dispatchEvent(new Event('input'))
      await settled()
    },
    async close(index = 0) {
      seen('.van-overlay', index)[0]!.click()
      await settled()
    },
  }
}

test('what was chosen stays when the host stores its list and the lines are opened again', async () => {
  const list = project(4, line(), line({ num: 1, totalPrice: 2 }), line({ num: 0 }))
  const { hosts, rows, lines, tap, choose, enter, close } = await screenWith([NkPurchase, list])
  // Mounting alone already sets the prices to 0, as nothing is chosen yet.
  expect(list).toMatchObject([{ price: 0, children: [{ price: 0 }] }])

  await tap('清单')
  // The third line has a quantity of 0 and is not offered.
  expect(lines()).toHaveLength(2)
  await choose(0)
  await enter('数量', '6')
  await close()
  // 6 of the first line at 2 each make 12.
  expect(rows()).toEqual(['项目12.00', '材料12.00清单'])

  await tap('清单')
  await choose(1)
  await enter('数量', '99', 1)
  // The 99 is cut to the 1 that there is. The hidden third line stays in the list, not chosen.
  expect(list[0]!.children![0]!.listChange).toMatchObject([
    { id: 0, num: 6, numMax: 10, isSelect: true },
    { id: 1, num: 1, numMax: 1, isSelect: true },
    { isSelect: false },
  ])
  // 12 for the first line and 2 for the second.
  expect(list[0]!.price).toBe(14)
  // Behind every proxy handed back is the one original list, so the tree changes it in place
  // instead of copying it.
  expect(new Set(hosts[0]!.handedBack.map(toRaw))).toEqual(new Set([list]))
  expect(hosts[0]!.handedBack[0]).toBe(list)

  hosts[0]!.list.value = []
  await settled()
  expect(rows()).toEqual([])
})

test('a quantity that is emptied to type another stays until that is typed, and only a typed 0 counts as none', async () => {
  const list = project(4, line({ num: 20, totalPrice: 40 }))
  const { lines, tap, enter, close } = await screenWith([NkPurchase, list])
  const stored = () => list[0]!.children![0]!.listChange![0]!.num
  await tap('清单')
  // Deleting 20 digit by digit passes through 2 before the field is empty. The 2 must not stick:
  // the quantity returns to 20.
  for (const typed of ['2', '']) await enter('数量', typed)
  expect([stored(), lines()[0]!.querySelector('input')!.value]).toEqual([20, ''])
  await enter('数量', '6')
  expect(stored()).toBe(6)

  // The focus starts a new entry, so an emptied field now falls back to the 6 and no longer to the
  // 20.
  lines()[0]!.querySelector('input')!.dispatchEvent(new Event('focus'))
  await enter('数量', '')
  await close()
  await tap('清单')
  expect(stored()).toBe(6)
  await enter('数量', '0')
  await close()
  await tap('清单')
  // With a quantity of 0 the line is no longer offered when the list is opened again.
  expect(lines()).toHaveLength(0)
})

test('trees over the same template change nothing of each other', async () => {
  const [mine, other] = [project(4, line()), project(4, line())]
  const { hosts, rows, tap, choose } = await screenWith([NkPurchase, mine], [NkBid, other])
  await tap('清单', 0)
  await choose(0, 0)
  expect([rows(0), rows(1)]).toEqual([
    ['项目20.00', '材料20.00清单'],
    ['项目0', '材料0清单'],
  ])
  // Setting the prices to 0 on mounting hands nothing back; only the choice in the first tree
  // does.
  expect(hosts.map(({ handedBack }) => handedBack.length)).toEqual([1, 0])
  expect(other[0]!.children![0]!.listChange).toMatchObject([{ isSelect: false }])
})

test('a partner changes its own lines alone, and a node stays while its lines are open', async () => {
  serverAnswers({ data: [] })
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  const item = (change: FeeLine) => ({ count: 2, price: 5, totalPrice: 10, isSelect: true, ...change })
  const list = project(
    1,
    item({ isRed: true, remark: 'mine' }),
    item({ id: 0, price: 0, totalPrice: 0, remark: 'of the project' }),
    item({ id: 1, isSelect: false }),
  )
  const { rows, lines, tap, enter, close } = await screenWith([NkSubOrder, list])
  const node = list[0]!.children![0]!

  await tap('清单')
  // The partner's own line can be changed and deleted, that of the project has no buttons, and the
  // line not chosen does not appear.
  expect([...lines()].map((line) => line.querySelectorAll('.buttons button').length)).toEqual([2, 0])
  await tap('修改')
  await enter('单价', '0')
  await tap('确定')
  // The refused entry leaves the node at its old price.
  expect([toast.mock.lastCall, node.price]).toEqual([['单价不能为0'], 20])
  await enter('单价', '7.5')
  await enter('排序', '2')
  await tap('确定')
  // 7.5 × 2 = 15. The line that was not chosen has dropped out of the list by now.
  expect(node).toMatchObject({
    price: 15,
    listChange: [{ price: 7.5, count: 2, totalPrice: 15, remark: 'mine' }, { remark: 'of the project' }],
  })

  await tap('删除')
  // At a price of 0 the node would vanish, but its open lines keep it in place until they are
  // closed.
  expect([list[0]!.price, rows()]).toEqual([0, ['项目0', '材料0清单']])
  await tap('新增')
  await enter('单价', '3')
  await tap('确定')
  // The new line starts with a count of 1 and is marked as chosen and red, that is, as the
  // partner's own.
  expect(node.listChange).toMatchObject([
    { remark: 'of the project' },
    { count: 1, totalPrice: 3, isSelect: true, isRed: true },
  ])
  // A sort number that was not entered must be absent, not present and empty.
  expect(node.listChange![1]).not.toHaveProperty('sort')
  // Taps in quick succession delete one line alone.
  await pass(300)
  await tap('删除')
  await close()
  expect(rows()).toEqual([])
})

test('a cost change without a tree shows the template, unless a tree arrives first', async () => {
  const sent = serverAnswers({
    data: [
      { feeId: 7, itemName: '模板', price: 1 },
      { feeId: 8, parentId: 7, itemName: '管理费', price: 1 },
    ],
  })
  const { hosts, rows } = await screenWith([NkCost, []])
  // The answer is a flat list; `parentId` puts the second entry below the first.
  expect(rows()).toEqual(['模板1.00', '管理费1.00'])
  hosts[0]!.list.value = []
  await settled()
  // A second empty list finds the template already shown and asks for nothing.
  expect(sent).toHaveLength(1)

  hosts[0]!.list.value = project(4)
  await settled()
  hosts[0]!.list.value = []
  // One tick is enough to send the request but not to have it answered, so the tree stored next
  // arrives first. The late template must not replace it.
  await nextTick()
  hosts[0]!.list.value = project(4)
  await settled()
  expect([sent.length, rows()[0]]).toEqual([2, '项目20.00'])
})

test('a cost change shows the lines in force apart from the changed ones', async () => {
  const list = project(1, line({ itemName: '备用金（变更后）' }))
  // The lines in force lie in `list`, the changed ones in `listChange`, and each has a button of
  // its own in the row.
  list[0]!.children![0]!.list = [line({ itemName: '备用金（原）' })]
  const { lines, close } = await screenWith([NkCost, list])
  for (const [button, name] of ['备用金（原）', '备用金（变更后）'].entries()) {
    document.querySelectorAll<HTMLElement>('.node .lines button')[button]!.click()
    await settled()
    expect([...lines()].map(({ textContent }) => textContent)).toEqual([expect.stringContaining(name)])
    await close()
  }
})

test('a finished project shows what each part was to cost and has cost, and 0 where nothing is known', async () => {
  const [top] = project(4)
  const { rows } = await screenWith([NkCompletionCost, [{ ...top!, price: 500, priceChange: 476.6 }]])
  // The two amounts of a row run together: 500.00 and 476.60, then 20.00 and a bare 0 for the part
  // without a `priceChange`.
  expect(rows()).toEqual(['项目500.00476.60', '材料20.000'])
})
