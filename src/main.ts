import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { pages } from './pages'
import { guardRoutes } from './permission'
import { startNavigation } from './platform/navigation'
import { isReported } from './utils/reported'
import './styles/base.css'

// A refused request has shown its message. A screen that has nothing to add lets it end here.
window.addEventListener('unhandledrejection', (event) => {
  if (isReported(event.reason)) event.preventDefault()
})

const screens = import.meta.glob<{ default: object }>([
  './{pages,design}/**/*.vue',
  '!./{pages,design}/**/{components,nk,nk2}/**',
])

guardRoutes()

export const app = createApp(App)
app.config.errorHandler = (failure) => {
  if (!isReported(failure)) console.error(failure)
}
app.use(createPinia())
app.mount('#app')

void startNavigation({
  pages,
  load: (screen) => screens[`./${screen}.vue`]?.().then((module) => module.default),
})
