import { afterEach, vi } from 'vitest'
import { closeApp } from './openScreen'

// The test page has no layout: lists see their end at once, and scrolling goes nowhere.
window.scrollTo = () => {}
Element.prototype.scrollIntoView = () => {}

afterEach(() => {
  closeApp()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
  localStorage.clear()
})
