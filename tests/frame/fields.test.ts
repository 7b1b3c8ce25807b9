/*
 * Tests the form fields and list parts on their own, each mounted in a real form without a screen
 * around it. `formWith` plays the owner: it holds the value, feeds it to the field and takes
 * updates back, so a test can change the value from outside as well as by tapping. Popups are
 * drawn outside the host element and are looked up in the whole document. Uploads and option lists
 * wait on promises that the test settles itself, which lets it choose the order in which they end
 * or fail.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createApp, h, nextTick, ref, type App, type Component } from 'vue'
import type { FormInstance } from 'vant'
import { Form } from 'vant/es'
import ComFormFileUploader from '@/components/ComFormFileUploader.vue'
import DateField from '@/components/DateField.vue'
import DateRangeField from '@/components/DateRangeField.vue'
import FieldLines from '@/components/FieldLines.vue'
import FileUpload from '@/components/FileUpload.vue'
import PagedList from '@/components/PagedList.vue'
import PickField from '@/components/PickField.vue'
import PhotoRows from '@/components/PhotoRows.vue'
import RegionField from '@/components/RegionField.vue'
import RichTextEditor from '@/components/RichTextEditor.vue'
import RowButtons from '@/components/RowButtons.vue'
import Uploadfile from '@/components/Uploadfile.vue'
import { useContent } from '@/composables/useContent'
import { providePage } from '@/composables/usePage'
import { usePagedList } from '@/composables/usePagedList'
import * as feedback from '@/platform/feedback'
import { keepFile } from '@/platform/files'
import * as media from '@/platform/media'
import type { Screen } from '@/platform/navigation'
import * as permissions from '@/platform/permissions'
import * as storage from '@/utils/ossUpload'
import { blankPhotos, joinPhotoPair, splitPhotoPair, type Photo } from '@/utils/photoPair'
import { pass, settled } from '../openScreen'

/**
 * The app mounted last, kept here so that it is taken down even when a test fails. A test that
 * calls `formWith` twice must unmount the first app itself, since the second call overwrites this
 * variable.
 */
let app: App | undefined
afterEach(() => app?.unmount())

/** A form that holds one field; `value` is what the form holds. */
function formWith(field: Component, start: unknown, props: Record<string, unknown> = {}) {
  // The field is drawn from this ref, so setting `value.value` in a test acts like the form being
  // filled or reset by its page.
  const value = ref(start)
  const host = document.createElement('div')
  document.body.append(host)
  const form = ref<FormInstance>()
  const draw = () =>
    h(field, {
      modelValue: value.value,
      'onUpdate:modelValue': (now: unknown) => void (value.value = now),
      ...props,
    })
  app = createApp({
    setup() {
      // Stands in for the page around the field. Only the sets of hooks are supplied, which is why
      // the partial object has to be cast.
      providePage({
        hooks: { show: new Set(), hide: new Set(), pullDown: new Set() },
      } as Partial<Screen> as Screen)
      return () => h(Form, { ref: form }, draw)
    },
  })
  // Errors that Vue catches in a component end here and do not fail the run. A test has to check
  // the effect of a failure itself.
  app.config.errorHandler = () => {}
  app.mount(host)
  // Finds a button by its aria-label or its whole text, in the host only. A label that is not
  // there throws, so a tap also proves that the button exists.
  const tap = async (label: string) => {
    const buttons = [...host.querySelectorAll('button')]
    buttons
      .find((one) => one.getAttribute('aria-label') === label || one.textContent?.trim() === label)!
      .click()
    await settled()
  }
  // Turns the outcome of the validation into a plain list of messages: empty when it passes, and
  // no rejection to catch when it does not.
  const mistakes = () =>
    form.value!.validate().then(
      () => [],
      (failed: { message: string }[]) => failed.map(({ message }) => message),
    )
  return { value, host, tap, mistakes }
}

/** Opens the popup of the field and confirms where its pickers stand, one after the other. */
async function confirmPickers(host: HTMLElement) {
  host.querySelector<HTMLElement>('.van-field')!.click()
  await settled()
  const confirm = document.querySelector<HTMLElement>('.van-picker__confirm')!
  // The button reads 确认 only on the last picker. The text is read before the click, because the
  // click may close the popup or change the wording.
  for (let isLast = false; !isLast; await settled()) {
    isLast = confirm.textContent === '确认'
    confirm.click()
  }
}

const picks = (...names: string[]) => names.map((name) => keepFile(new Blob([name]), name))

/**
 * Replaces the upload with one that ends only when told to. Entries appear in the order the
 * uploads begin, so `waiting[0]` is the first file; `end(false)` makes that upload fail.
 */
function uploads() {
  const waiting: { name: string; end(works?: boolean): Promise<unknown> }[] = []
  vi.spyOn(storage, 'ossUpload').mockImplementation(
    (_path, name) =>
      new Promise((resolve, reject) => {
        // Settles the upload, then returns the wait for the page to catch up, so that awaiting
        // `end` is enough.
        const end = (works = true) => (
          works ? resolve({ msg: `https://oss/${name}` }) : reject(new Error()),
          settled()
        )
        waiting.push({ name, end })
      }),
  )
  return waiting
}

test('files are stored in order; one that fails takes no other with it, nor what the form has set meanwhile', async () => {
  const pick = vi.spyOn(media, 'pickFiles').mockResolvedValue(picks('a.png', 'b.pdf', 'c.png'))
  const toast = vi.spyOn(feedback, 'toast').mockReturnValue()
  vi.spyOn(feedback, 'showBusy').mockReturnValue(vi.fn())
  const waiting = uploads()
  const { value, host, tap } = formWith(FileUpload, 'https://oss/old.png')

  await tap('添加文件')
  // One file is already in the field, so the picker may take only four more.
  expect(pick).toHaveBeenCalledWith(4)
  // The form is given other files while the uploads are still running, as an array that mixes
  // addresses and objects. The new files must be added to these, not to the old.png the field
  // began with.
  value.value = ['https://oss/1.png', { name: '2.pdf', url: 'https://oss/2.pdf' }]
  await waiting[0]!.end()
  await waiting[1]!.end(false)
  // a.png is stored by now but still missing here: the field writes once, after all uploads have
  // ended, which keeps the files in the order they were picked.
  expect(value.value).toHaveLength(2)
  await waiting[2]!.end()
  // The value goes back as one string joined by commas, whatever form it came in. b.pdf failed and
  // is missing, while c.png, which came after it, is kept.
  expect(value.value).toBe('https://oss/1.png,https://oss/2.pdf,https://oss/a.png,https://oss/c.png')
  expect(toast).toHaveBeenLastCalledWith('1个文件上传失败，请重新选择')

  for (const name of ['1.png', '2.pdf', 'a.png', 'c.png']) await tap(`删除 ${name}`)
  expect(value.value).toBe('')
  expect(host.querySelectorAll('img')).toHaveLength(0)
})

test('a full field offers no further file, and a read-only one changes nothing', async () => {
  const { host } = formWith(FileUpload, 'https://oss/a.png,https://oss/b.pdf', { limit: 2 })
  const labels = () => [...host.querySelectorAll('button')].map((one) => one.getAttribute('aria-label'))
  // Two files with a limit of 2 leave only the buttons to open and to delete them; 添加文件 is gone.
  expect(labels()).toEqual(['a.png', '删除 a.png', 'b.pdf', '删除 b.pdf'])
  app!.unmount()
  formWith(FileUpload, 'https://oss/a.png', { readonly: true })
  expect(
    [...document.querySelectorAll('.file-tiles button')].map((one) => one.getAttribute('aria-label')),
  ).toEqual(['a.png'])
})

test('a document replaces the one before, unless the phone refuses to let the app read it', async () => {
  const select = vi.fn()
  const waiting = uploads()
  const { value, host, tap } = formWith(Uploadfile, null, { onSelect: select })
  // Each call makes a fresh file, so the second attempt does not reuse the one that was already
  // uploaded.
  vi.spyOn(media, 'pickFiles').mockImplementation(async () => picks('图纸.dwg'))
  await tap('浏览文件')
  await waiting[0]!.end()
  expect([value.value, host.querySelector('.file-links')!.textContent]).toEqual([
    'https://oss/图纸.dwg',
    '图纸.dwg',
  ])
  expect(select.mock.calls).toEqual([['https://oss/图纸.dwg']])

  const ask = vi.spyOn(feedback, 'showConfirm').mockResolvedValue({ confirm: true })
  const settings = vi.spyOn(permissions, 'openAppSettings').mockReturnValue()
  // The browser reports a file it may not read with a NotReadableError. From here on each picked
  // file fails in this way.
  vi.spyOn(Blob.prototype, 'arrayBuffer').mockRejectedValue(new DOMException('', 'NotReadableError'))
  await tap('浏览文件')
  expect(ask.mock.calls[0]![0]).toMatchObject({ title: '需要文件访问权限', confirmText: '去授权' })
  // The settings are opened once, and the count of uploads stays at 1: a file that cannot be read
  // never gets as far as the upload.
  expect([settings.mock.calls.length, waiting.length]).toEqual([1, 1])
})

test('a row of pictures tells its owner what was picked and removed', async () => {
  const [one, two] = picks('1.jpg', '2.jpg')
  vi.spyOn(media, 'pickImages').mockResolvedValue([one!, two!])
  const selectFile = vi.fn()
  const { tap } = formWith(ComFormFileUploader, undefined, { id: 'imgs', onSelectFile: selectFile })
  await tap('添加文件')
  await tap('删除 1.jpg')
  // Adding reports all paths at once in `tempFilePaths`, while removing reports one in
  // `tempFilePath`. The id tells the owner which row it was.
  expect(selectFile.mock.calls).toEqual([
    [{ id: 'imgs', tempFilePaths: [one!.path, two!.path], action: 'add' }],
    [{ id: 'imgs', tempFilePath: one!.path, action: 'del' }],
  ])
})

test('the editor shows what the form sets, at any time, and hands over what is written', async () => {
  const { value, host, tap } = formWith(RichTextEditor, null)
  // The editor appears only some time after mounting, so the test has to wait for it before it
  // sets a value.
  await vi.waitFor(() => expect(host.querySelector('.ql-editor')).not.toBeNull())
  value.value = '<p>今日</p>'
  await nextTick()
  expect(host.querySelector('.ql-editor')!.textContent).toBe('今日')
  // Text set by the form must not be echoed back as a change, or merely opening a record would
  // alter it.
  expect(value.value).toBe('<p>今日</p>')
  expect(host.querySelector('[role=toolbar]')).toBeNull()
  host.querySelector<HTMLElement>('.ql-editor')!.click()
  await nextTick()
  await tap('更多格式')
  await tap('居中')
  // Alignment is handed over as an inline style, which shows without the stylesheet of the editor.
  expect(value.value).toBe('<div style="text-align: center;">今日</div>')
  value.value = ''
  await nextTick()
  expect(host.querySelector('.ql-editor')!.textContent).toBe('')

  // A tap below the tools must arrive before they make room.
  host.querySelector<HTMLElement>('.ql-editor')!.focus()
  // The tools stay for a moment after the focus is lost. Going at once would shift the page, and a
  // tap aimed below them would land elsewhere.
  host.querySelector<HTMLElement>('.ql-editor')!.blur()
  await settled()
  expect(host.querySelector('[role=toolbar]')).not.toBeNull()
  await pass(200)
  expect(host.querySelector('[role=toolbar]')).toBeNull()
})

test('a choice is checked by its value, not by the text that stands in place of one', async () => {
  const rules = [{ required: true, message: '请选择' }]
  const options = [
    { name: '甲', id: 1 },
    { name: '乙', id: 2 },
  ]
  const field = { label: '客户', text: 'name', value: 'id', rules }
  const { mistakes } = formWith(PickField, undefined, { ...field, options: [] })
  expect(await mistakes()).toEqual(['请选择'])
  app!.unmount()

  // The stored '2' is a string and the id a number, and the two still have to match. Confirming
  // the same choice must leave the string as it was, since an update to 2 would count as a change.
  const chosen = formWith(PickField, '2', { ...field, options })
  await confirmPickers(chosen.host)
  // What hangs on the choice starts anew with another one, not with the same.
  expect([chosen.value.value, await chosen.mistakes()]).toEqual(['2', []])
})

test('a field waits for its choices, and a tap asks again for those that did not come', async () => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // One entry for each time the options are asked for. Called with options it delivers them,
  // called without it fails.
  const answers: ((options?: { name: string; id: number }[]) => Promise<void>)[] = []
  const load = () =>
    new Promise<{ name: string; id: number }[]>((resolve, reject) =>
      answers.push((options) => (options ? resolve(options) : reject(new Error()), settled())),
    )
  const { host, value } = formWith(
    {
      // What `formWith` passes, the value included, arrives as attrs and is handed on, so the
      // wrapper only adds the loading of the options.
      setup: (_, { attrs }) => {
        const options = useContent(load)
        return () => h(PickField as Component, { ...attrs, options })
      },
    },
    undefined,
    { label: '客户', text: 'name', value: 'id' },
  )
  const tap = () => (host.querySelector<HTMLElement>('.van-field')!.click(), settled())
  await tap()
  // While the options are on their way the field must not claim that there are none.
  expect(host.textContent).not.toContain('暂无数据')
  await answers[0]!()
  // The first load has failed, so this tap starts a second one. The popup then opens with what
  // that one brings, without a further tap.
  await tap()
  await answers[1]!([{ name: '甲', id: 1 }])
  document.querySelector<HTMLElement>('.van-picker__confirm')!.click()
  await settled()
  // Two entries prove that there were just two loads: the first tap, made during a running one,
  // started no other.
  expect([value.value, answers]).toEqual([1, [expect.anything(), expect.anything()]])
})

// The pickers are confirmed as they open, so what goes out shows how the stored value was read. A
// day drops its time, a minute sets the seconds to 00, and a day before `from` moves up to it.
test.each([
  ['a day', DateField, {}, '2026-01-31 08:30:00', '2026-01-31'],
  ['a month', DateField, { kind: 'month' }, '2026-01', '2026-01'],
  ['a year', DateField, { kind: 'year' }, '1970', '1970'],
  ['a minute', DateField, { kind: 'minute' }, '2026-01-31 08:30:15', '2026-01-31 08:30:00'],
  ['a day that is too early', DateField, { from: '2026-02-03' }, '2026-01-31', '2026-02-03'],
  ['a range', DateRangeField, {}, ['2025-12-30', '2026-01-31'], ['2025-12-30', '2026-01-31']],
])('%s goes out as the server writes it', async (_, field, props, start, sent) => {
  const { value, host } = formWith(field as Component, start, { label: '日期', ...props })
  await confirmPickers(host)
  expect(value.value).toEqual(sent)
})

test('a date with its time opens on the day each time', async () => {
  const { host } = formWith(DateField, '2026-01-31 08:30:00', { label: '日期', kind: 'minute' })
  // Confirming ends on the time, the second tab. Opened again, the popup must not still stand
  // there.
  await confirmPickers(host)
  host.querySelector<HTMLElement>('.van-field')!.click()
  await settled()
  expect(document.querySelector('.van-tab--active')!.textContent).toBe('日期')
})

test('what is typed into a row stays with its record, and another page draws only its own rows', async () => {
  let list!: ReturnType<typeof usePagedList<{ id: number }, object>>
  const drawn = vi.fn()
  const { host } = formWith(
    {
      setup() {
        // Two records of a page share the id 0, and so does the next page. An id alone therefore
        // cannot tell the rows apart.
        const records = async ({ pageNum }: { pageNum: number }) => ({
          rows: [{ id: pageNum }, { id: 0 }, { id: 0 }],
          total: 6,
        })
        list = usePagedList(records)
        const row = ({ row }: { row: { id: number } }) => (drawn(row.id), h('input'))
        return () => h(PagedList as unknown as Component, { list }, { row })
      },
    },
    undefined,
  )
  await settled()
  const inputs = () => [...host.querySelectorAll('article input')] as HTMLInputElement[]
  inputs()[1]!.value = 'zero'
  // The list sees its end at once and has loaded the second page.
  expect(drawn.mock.calls.flat()).toEqual([1, 0, 0, 2, 0, 0])
  await list.turnTo(1)
  await settled()
  // After a reload of the first page the text is still in the second row. It has not slipped into
  // the other row with the id 0, nor been lost.
  expect(
    inputs()
      .slice(0, 3)
      .map(({ value }) => value),
  ).toEqual(['', 'zero', ''])
})

test('a record shows its fields under their labels, and its buttons run one at a time', async () => {
  let end = () => {}
  const run = vi.fn(() => new Promise<void>((resolve) => (end = resolve)))
  // 0.1 + 0.2 is 0.30000000000000004 in floating point and has to be shown as 0.3. The number 0 in
  // `kind` must find the entry '0' of its dictionary and not pass for empty.
  const record = {
    name: '灯具',
    status: '1',
    // Codes come as numbers, too.
    kind: 0,
    fileUrl: 'https://oss/a.pdf,https://oss/b.pdf',
    sum: 0.1 + 0.2,
  }
  const lines = {
    '名称：': 'name',
    '合计:': 'sum',
    '状态：': { value: 'status', dict: [{ label: '进行中', value: '1', raw: {} }] },
    '类型：': { value: 'kind', dict: [{ label: '维修', value: '0', raw: {} }] },
    '附件：': { value: 'fileUrl', as: 'files' },
    '取消原因：': { value: 'name', show: () => false },
    字数: ({ name }: typeof record) => name.length,
  }
  const buttons = [
    { text: '日报', run },
    { text: '周报', run, show: ({ status }: typeof record) => status === '1' },
    { text: '验收', run, show: () => false },
    { text: '工人', run: $tab.opener('/design/xianchang/sgrymd') },
  ]
  const both = () => [
    h(FieldLines as Component, { record, lines }),
    h(RowButtons as Component, { row: record, buttons }),
  ]
  const { host, tap } = formWith(both, undefined)
  // The line 取消原因 and the button 验收 are missing, as their `show` returns false. A function as a
  // line gives its text from the record, here the length 2 of the name.
  expect(host.textContent).toBe('名称：灯具合计:0.3状态：进行中类型：维修附件：a.pdfb.pdf字数2日报周报工人')
  expect(host.querySelector<HTMLElement>('[data-opens]')?.dataset.opens).toBe('/design/xianchang/sgrymd')
  await tap('日报')
  // 日报 is still running, so this tap is dropped and not kept for later. Only after `end()` does 周报
  // run.
  await tap('周报')
  expect(run).toHaveBeenCalledTimes(1)
  end()
  await settled()
  await tap('周报')
  expect(run.mock.calls).toEqual([[record], [record]])
})

test.each([
  ['with captions', 'a.png,b.png', '吊顶,通道'],
  ['without any caption', 'a.png', ''],
  ['with one that is still to be taken', 'a.png,,c.png', '吊顶,通道,'],
  ['of which none was taken', ',', '吊顶,通道'],
])('photos %s come back as they were stored', (_, addresses, captions) => {
  const photos = splitPhotoPair(addresses, captions)
  // The addresses decide how many photos there are, and an empty one keeps its place. Otherwise
  // the captions would slide to the wrong pictures: 'a.png,,c.png' has to give three.
  expect(photos).toHaveLength(addresses.split(',').length)
  expect(joinPhotoPair(photos)).toEqual([addresses, captions])
})

test('a report takes photos with captions that may hold commas; its first rows stay', async () => {
  const { value, host, tap } = formWith(PhotoRows, blankPhotos(2), { fixed: 1 })
  const write = (row: number, text: string) => {
    const caption = host.querySelectorAll('textarea')[row]!
    caption.value = text
    // Setting the value from a script fires no event, so the input event is sent by hand.
    caption.dispatchEvent(new Event('input'))
  }
  await tap('增加一个')
  write(0, '吊顶, 龙骨')
  write(2, '通道')
  await tap('删除第2行')
  // Commas separate the captions in storage, so a typed one is turned into the full-width ，.
  // Without that, two captions would come back as three. The address is ',' because two rows
  // without a picture are left.
  expect(joinPhotoPair(value.value as Photo[])).toEqual([',', '吊顶， 龙骨,通道'])
  // Of the two rows the first is fixed and has no button to remove it.
  expect(host.querySelectorAll('.remove')).toHaveLength(1)

  // The form was sent.
  value.value = []
  await nextTick()
  await tap('增加一个')
  await tap('删除第1行')
  expect(value.value).toEqual([])
})

test('regions and cities are chosen from their tree, and only with the confirmation', async () => {
  const regions = [{ id: 1, label: '华东', children: [{ id: 11, label: '上海' }] }]
  const { value, host } = formWith(RegionField, ['1'], { label: '服务区域', regions })
  const popup = async (...labels: string[]) => {
    host.querySelector<HTMLElement>('.van-field')!.click()
    await settled()
    for (const label of labels) {
      const named = [...document.querySelectorAll<HTMLElement>('button, .van-checkbox')]
      named.find((one) => one.getAttribute('aria-label') === label || one.textContent === label)!.click()
      await settled()
    }
  }
  // Ticking 上海 changes only the popup; cancelling has to leave the value untouched, down to its
  // type, the string '1'.
  await popup('展开华东', '上海', '取消')
  expect(value.value).toEqual(['1'])
  await popup('展开华东', '上海', '确认')
  // Confirming writes the ids as the tree has them, so '1' becomes the number 1. The parent and
  // its child are both listed.
  expect([value.value, host.querySelector('.tags')!.textContent]).toEqual([[1, 11], '华东上海'])
  // Both are ticked when the popup opens again, so tapping each of them clears it and nothing is
  // left.
  await popup('展开华东', '上海', '华东', '确认')
  expect(value.value).toEqual([])

  // Of another tree, or of one that has not come.
  value.value = ['7']
  await popup('华东', '确认')
  // '7' is not in this tree and cannot be shown or unticked. It has to stay in the value, or
  // confirming would silently delete it.
  expect(value.value).toEqual(['7', 1])
})
