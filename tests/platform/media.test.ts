/*
 * The tests play the user of the hidden file input: they start a pick, send the input's event by
 * hand and then await the result.
 */
import { expect, test, vi } from 'vitest'
import { fileContent } from '@/platform/files'
import { pickFiles, pickImages } from '@/platform/media'

const picker = () => document.querySelector<HTMLInputElement>('input[type=file]')

test('picked files come in order, no more than asked for, and the picker is gone', async () => {
  // The promise is not awaited yet, since it settles only after the change event sent below.
  const picked = pickImages(2)
  const files = ['a.jpg', 'b.jpg', 'c.jpg'].map((name) => new File([name], name))
  // A script cannot fill a file input with a plain array, so the getter is replaced. Three files
  // against a limit of 2 show that the surplus is dropped.
  vi.spyOn(picker()!, 'files', 'get').mockReturnValue(files as unknown as FileList)
  picker()!.dispatchEvent(new Event('change'))
  const answer = await picked
  expect(answer.map(({ name }) => name)).toEqual(['a.jpg', 'b.jpg'])
  expect(await fileContent(answer[1]!.path).text()).toBe('b.jpg')
  expect(picker()).toBeNull()
})

test('a cancelled picker answers nothing and is gone', async () => {
  const picked = pickFiles()
  // Cancelling resolves with an empty list and does not reject, so callers need no catch for it.
  picker()!.dispatchEvent(new Event('cancel'))
  expect(await picked).toEqual([])
  expect(picker()).toBeNull()
})
