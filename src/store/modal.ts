import { reactive } from 'vue'
import { belongToScreen } from '@/platform/navigation'
import { hideTabBar, showTabBar } from '@/platform/tabBar'

export interface ModalAnswer {
  confirm: boolean
  cancel: boolean
  /** Nobody has answered: the back key, leaving the screen or another question has closed it, which counts as a "cancel". */
  dismissed: boolean
}

type Kind = 'confirm' | 'cancel' | 'dismiss'

const defaults = {
  show: false,
  title: '温馨提示',
  content: '内容',
  cancelText: '取消',
  confirmText: '确定',
  /** What the button does is to delete or to cancel. */
  danger: false,
  success: undefined as ((answer: ModalAnswer) => void) | undefined,
  hideTabBar: false,
}

export type ShowModalOptions = Partial<Omit<typeof defaults, 'show'>>

const state = reactive({ ...defaults })
let letGo = () => {}

/** The state of the app's one confirmation dialog, which `ShowModal` draws. */
export const $modalStore = {
  state,
  showModal(options: ShowModalOptions) {
    Object.assign(state, defaults, options, { show: true })
    letGo = belongToScreen(() => $modalStore.answer('dismiss'))
  },
  hideModal() {
    if (state.hideTabBar) showTabBar()
    state.show = false
    letGo()
    letGo = () => {}
  },
  success(kind: Kind) {
    const confirm = kind === 'confirm'
    state.success?.({ confirm, cancel: !confirm, dismissed: kind === 'dismiss' })
  },
  answer(kind: Kind) {
    // While it fades out the question still takes taps.
    if (!state.show) return
    $modalStore.hideModal()
    $modalStore.success(kind)
  },
}

/**
 * Asks before an action that changes something. The answer comes to `success` and as the promise; the back key and
 * leaving the screen are a "cancel", and so is a later question that takes the place of an open one.
 */
export function $showModal(options: ShowModalOptions): Promise<ModalAnswer> {
  if (typeof options !== 'object' || !options) {
    throw new Error(`配置项必须为对象传入的值为：${typeof options}`)
  }
  $modalStore.answer('dismiss')
  if (options.hideTabBar) hideTabBar()
  return new Promise((resolve) => {
    $modalStore.showModal({
      ...options,
      success(answer) {
        resolve(answer)
        options.success?.(answer)
      },
    })
  })
}
