import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { pages } from './pages'
import HomeScreen from './pages/home/index/index.vue'
import { guardRoutes } from './permission'
import { startNavigation } from './platform/navigation'
import { isReported } from './utils/reported'
import './styles/base.css'

// A refused request has shown its message. A screen that has nothing to add lets it end here.
window.addEventListener('unhandledrejection', (event) => {
  if (isReported(event.reason)) event.preventDefault()
})

const screens: Record<string, () => Promise<{ default: object }>> = {
  ...import.meta.glob<{ default: object }>([
    './{pages,design}/**/*.vue',
    '!./{pages,design}/**/{components,nk,nk2}/**',
    '!./pages/home/index/index.vue',
  ]),
  // Nearly every visit starts there: the home screen comes with the app instead of after it.
  './pages/home/index/index.vue': async () => ({ default: HomeScreen }),
}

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
