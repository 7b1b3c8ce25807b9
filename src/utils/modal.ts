import { showBusy, showConfirm, successToast, toast } from '@/platform/feedback'

let done: (() => void) | undefined

/** Short messages and questions. */
export const $modal = {
  msgSuccess: successToast,
  msgError: toast,
  /** Fails when the user declines, so that what follows an `await` runs only on a yes. */
  async confirm(text: string) {
    const { confirm } = await showConfirm({ title: '系统提示', content: text })
    if (!confirm) throw 'cancel'
  },
  loading(text: string) {
    done?.()
    done = showBusy(text)
  },
  closeLoading() {
    done?.()
    done = undefined
  },
}
