import { afterEach, vi } from 'vitest'
import { closeApp } from './openScreen'
import './uploads'

// The test page has no layout: lists see their end at once, and scrolling goes nowhere.
window.scrollTo = () => {}
Element.prototype.scrollIntoView = () => {}
// Without one the client would ask again a second later, when the test may have ended.
window.velmoraShell = { pushClientId: async () => 'test-phone' }
// Nor does it run the worker that reads documents.
vi.mock('@/platform/pdf', () => ({ openPdf: async () => ({ document: { numPages: 0 }, close() {} }) }))

// A busy machine takes its time: only what never comes fails.
const { waitFor, waitUntil } = vi
vi.waitFor = (check, options = 60_000) => waitFor(check, options)
vi.waitUntil = (check, options = 60_000) => waitUntil(check, options)

afterEach(() => {
  closeApp()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
  localStorage.clear()
})
