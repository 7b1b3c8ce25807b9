import { chromium } from '../../scripts/chromium.mjs'

/** Installs the browser before any worker starts: together they would fight over the package manager. */
export default function setup() {
  try {
    chromium()
  } catch (failure) {
    // The fast tests need no browser, and each journey says what it lacks.
    console.error(String(failure))
  }
}
