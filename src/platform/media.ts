import type { Component } from 'vue'
import { keepFile, type LocalFile } from './files'
import { loadLate } from './navigation'
import { showOverlay } from './overlay'

/**
 * Lets the user pick up to `count` files of a kind; an empty list when nothing was picked. The phone itself offers
 * the album, the camera and the stored files, whichever fit the kind. To be called while handling a tap.
 */
function pick(accept: string, count: number): Promise<LocalFile[]> {
  // Without user activation the browser opens no picker, and never says so.
  if (navigator.userActivation?.isActive === false) return Promise.resolve([])
  const input = document.createElement('input')
  Object.assign(input, { type: 'file', accept, multiple: count > 1, hidden: true })
  return new Promise((resolve) => {
    const end = () => {
      input.remove()
      const files = [...(input.files ?? [])].slice(0, count)
      resolve(files.map((file) => keepFile(file, file.name)))
    }
    input.addEventListener('change', end)
    input.addEventListener('cancel', end)
    // Some browsers forget a picker that stands in no page.
    document.body.append(input)
    input.click()
  })
}

export const pickImages = (count = 1) => pick('image/*', count)
export const pickVideos = (count = 1) => pick('video/*', count)
export const pickFiles = (count = 1) => pick('', count)

/** Shows a preview, and answers what ends when it is closed. */
async function preview(view: () => Promise<{ default: Component }>, props: object) {
  return { closed: showOverlay((await loadLate(view)).default, props) }
}

/** Shows pictures full screen, at first the one at position `current`. */
export const previewImage = (urls: string[], current = 0) =>
  preview(() => import('./ImageView.vue'), { urls, start: current })

export const previewVideo = (url: string) => preview(() => import('./VideoView.vue'), { url })

/** Shows a kept PDF file full screen. A screen that has one among its own content uses `PdfPages.vue`. */
export const previewPdf = (path: string) => preview(() => import('./PdfView.vue'), { path })
