import { createApp, type Component } from 'vue'
import { navigation } from './navigation'

let dismiss = () => {}

/**
 * Lays a view over everything until it emits `done`, and answers what came with that. The phone's back key, another
 * view of this kind and leaving the screen close it too; then the answer is undefined.
 */
export function showOverlay<Answer>(
  view: Component,
  props: Record<string, unknown> = {},
): Promise<Answer | undefined> {
  dismiss()
  return new Promise((resolve) => {
    const screen = navigation.top.value
    const host = document.body.appendChild(document.createElement('div'))
    const close = (answer?: Answer) => {
      if (!host.isConnected) return
      app.unmount()
      host.remove()
      screen?.backKey.splice(screen.backKey.indexOf(takeBackKey), 1)
      screen?.hooks.hide.delete(leave)
      resolve(answer)
    }
    const leave = () => close()
    const takeBackKey = () => {
      close()
      return true
    }
    const app = createApp(view, { ...props, onDone: close })
    screen?.backKey.push(takeBackKey)
    screen?.hooks.hide.add(leave)
    dismiss = leave
    app.mount(host)
  })
}
