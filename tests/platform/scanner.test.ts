/*
 * The scanner is driven through its buttons while the camera's answer is controlled by the test.
 * Both tests end by closing it, which must resolve the scan with an empty text.
 */
import { expect, test, vi } from 'vitest'
import { scanCode } from '@/platform/scanner'

const button = (name: string) =>
  [...document.querySelectorAll('button')].find(
    (one) => one.textContent === name || one.getAttribute('aria-label') === name,
  )

function camera(open: () => Promise<unknown>) {
  vi.stubGlobal('navigator', { ...navigator, mediaDevices: { getUserMedia: open } })
}

test('a camera that is granted only after the scanner was closed is released at once', async () => {
  const stop = vi.fn()
  // This placeholder is replaced once the camera is asked for, which leaves the permission pending
  // until the test grants it.
  let grant = (_: unknown) => {}
  camera(() => new Promise((resolve) => (grant = resolve)))
  const text = scanCode()
  // Until the button is on the page the click throws, and waitFor tries again.
  await vi.waitFor(() => button('关闭')!.click())
  expect(await text).toBe('')
  // The grant must come after the close. The late stream has no scanner left to use it, so its
  // track has to be stopped or the camera would stay on.
  grant({ getTracks: () => [{ stop }] })
  await vi.waitFor(() => expect(stop).toHaveBeenCalled())
})

test('without the permission for the camera the album still serves', async () => {
  camera(() => Promise.reject(new DOMException('', 'NotAllowedError')))
  const text = scanCode()
  await vi.waitFor(() => expect(document.body.textContent).toContain('未获得相机权限'))
  button('从相册选择')!.click()
  expect(document.querySelector('input[type=file]')).not.toBeNull()
  button('关闭')!.click()
  expect(await text).toBe('')
})
