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

/** Nearly every visit starts at the home screen: it comes with the app, and the list of all the others after it. */
async function load(screen: string): Promise<object | undefined> {
  if (screen === 'pages/home/index/index') return HomeScreen
  const { screens } = await import('./screens')
  return (await screens[`./${screen}.vue`]?.())?.default
}

guardRoutes()

export const app = createApp(App)
app.config.errorHandler = (failure) => {
  if (!isReported(failure)) console.error(failure)
}
app.use(createPinia())
app.mount('#app')

void startNavigation({ pages, load }).then(() => import('./screens'))
