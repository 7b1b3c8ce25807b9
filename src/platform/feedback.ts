import { allowMultipleToast, showLoadingToast, showToast } from 'vant/es/toast'
import 'vant/es/toast/style/index'
import { loadLate } from './navigation'

// A message and a busy text are things of their own: the end of one must not take the other away.
allowMultipleToast()

let message: { close(): void } | undefined
let said = ''

function say(text: string, type: 'text' | 'success', duration = 2000) {
  said = text
  message?.close()
  message = showToast({ message: text, type, duration, position: 'top', wordBreak: 'break-word' })
}

export const noNetwork = '无法连接网络，请检查WIFI或移动数据是否正常'
/** For a file of the app that does not come although the server can be reached. */
export const notLoaded = '加载失败，请重试；仍不成功时请重新启动应用'

/** A short message without icon, for two seconds unless given; a newer one takes its place. */
export const toast = (text: string, milliseconds?: number) => say(text, 'text', milliseconds)
export const successToast = (text: string) => say(text, 'success')

/** For a dialog that would cover the message before it is read. */
export const lastMessage = () => said

let tellProgress: ((percent: number) => void) | undefined
const busyTexts = new Set<() => void>()

/** Covers the screen with a busy text until the answered function is called; see `whileBusy`. */
export function showBusy(text: string): () => void {
  const busy = showLoadingToast({ message: text, duration: 0, forbidClick: true })
  const tell = (percent: number) => void (busy.message = `${text}\n${percent}%`)
  tellProgress = tell
  const done = () => {
    if (tellProgress === tell) tellProgress = undefined
    busyTexts.delete(done)
    busy.close()
  }
  busyTexts.add(done)
  return done
}

/** Adds to the open busy text, where there is one, how much of the work is done. */
export const showProgress = (percent: number) => tellProgress?.(percent)

/** Whoever has left a screen does not wait for it any more. */
export const endBusy = () => busyTexts.forEach((done) => done())

/** Covers the screen with a busy text while the work runs, however it ends. */
export async function whileBusy<Result>(text: string, work: () => Promise<Result>): Promise<Result> {
  const done = showBusy(text)
  try {
    return await work()
  } finally {
    done()
  }
}

export interface ModalOptions {
  title?: string
  content: string
  confirmText?: string
  cancelText?: string
  /** Runs within the tap that agrees, for what a phone allows only there. */
  onConfirm?: () => void
}

/** The phone's own modal dialog; `confirm` tells whether the user agreed. The back key is a no. */
export async function showConfirm(options: string | ModalOptions): Promise<{ confirm: boolean }> {
  const [{ showOverlay }, { default: view }] = await loadLate(() =>
    Promise.all([import('./overlay'), import('./ConfirmView.vue')]),
  )
  const confirm = await showOverlay<boolean>(
    view,
    typeof options === 'string' ? { content: options } : options,
  )
  return { confirm: Boolean(confirm) }
}
