import { afterEach, beforeEach, vi } from 'vitest'
import { closeApp, eventually } from './openScreen'
import './uploads'

// The test page has no layout: lists see their end at once, and scrolling goes nowhere.
window.scrollTo = () => {}
Element.prototype.scrollIntoView = () => {}
// Nor does it run the worker that reads documents.
vi.mock('@/platform/pdf', () => ({ openPdf: async () => ({ document: { numPages: 0 }, close() {} }) }))

// The client's clock stands still while a busy machine works: only the test lets time pass.
beforeEach(() => {
  vi.useFakeTimers({
    now: vi.getRealSystemTime(),
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'],
  })
})
vi.waitFor = eventually

afterEach(async () => {
  await closeApp()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  localStorage.clear()
})
