import { createApp, type Component } from 'vue'
import { belongToScreen } from './navigation'

let dismiss = () => {}

/**
 * Lays a view over everything until it emits `done`, and answers what came with that. The phone's back key, another
 * view of this kind and leaving the screen close it too; then the answer is undefined.
 */
export function showOverlay<Answer>(view: Component, props: object = {}): Promise<Answer | undefined> {
  dismiss()
  return new Promise((resolve) => {
    const host = document.body.appendChild(document.createElement('div'))
    const close = (answer?: Answer) => {
      if (!host.isConnected) return
      app.unmount()
      host.remove()
      letGo()
      resolve(answer)
    }
    const leave = () => close()
    const app = createApp(view, { ...props, onDone: close })
    const letGo = belongToScreen(leave)
    dismiss = leave
    app.mount(host)
  })
}
