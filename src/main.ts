import { createPinia } from 'pinia'
import { createApp } from 'vue'
import App from './App.vue'
import { pages } from './pages'
import HomeScreen from './pages/home/index/index.vue'
import { guardRoutes } from './permission'
import { deployedBuild } from './platform/deployment'
import { noNetwork, notLoaded, toast } from './platform/feedback'
import { startNavigation } from './platform/navigation'
import { $showModal } from './store/modal'
import { useUserStore } from './store/user'
import { getToken } from './utils/auth'
import { isReported, report } from './utils/reported'
import { askBeforeAgain } from './utils/request'
import './styles/base.css'

/** Files of the app that did not come: the viewer for a picture, the scanner. */
const missing = new WeakSet<Error>()
window.addEventListener('vite:preloadError', ({ payload }) => missing.add(payload))

/** Where the network is not to blame, a new build has been deployed, or the browser does not ask a second time. */
async function tellOfMissing(failure: unknown) {
  report(noNetwork, failure)
  if (await deployedBuild()) toast(notLoaded, 4000)
}

/** Whether the user knows of a failure that nobody has handled, or is told now. */
function isTold(failure: unknown) {
  if (!(failure instanceof Error && missing.has(failure))) return isReported(failure)
  void tellOfMissing(failure)
  return true
}

// A refused request has shown its message. A screen that has nothing to add lets it end here.
window.addEventListener('unhandledrejection', (event) => {
  if (isTold(event.reason)) event.preventDefault()
})

/** Nearly every visit starts at the home screen: it comes with the app, and the list of all the others after it. */
async function load(screen: string): Promise<object | undefined> {
  if (screen === 'pages/home/index/index') return HomeScreen
  const { screens } = await import('./screens')
  return (await screens[`./${screen}.vue`]?.())?.default
}

async function mayReload() {
  const { confirm } = await $showModal({
    content: '需要重新启动应用才能继续，已填写但尚未提交的内容将会丢失',
    confirmText: '重新启动',
  })
  return confirm
}

// Somebody has signed in or out in another tab: what stands here is the former user's.
window.addEventListener('storage', () => {
  if (getToken() !== useUserStore().token) location.reload()
})

guardRoutes()

askBeforeAgain(async () => {
  const content = '刚才提交的相同内容没有收到答复，可能已经成功，请先核对。是否再次提交？'
  return (await $showModal({ content, confirmText: '再次提交' })).confirm
})

export const app = createApp(App)
app.config.errorHandler = (failure) => {
  if (!isTold(failure)) console.error(failure)
}
app.use(createPinia())

const prepareTaps = () =>
  import('./platform/ahead').then(
    ({ loadAheadOfTaps }) => loadAheadOfTaps(),
    () => {},
  )

function start() {
  // While it comes, the screen is drawn. Any earlier it would hold up the client's own files.
  const src = window.askedEarly?.picture
  if (src) Object.assign(new Image(), { fetchPriority: 'high', src })
  app.mount('#app')
  void startNavigation({ pages, load, mayReload })
    .then(() => import('./screens'))
    // Long after what the first screen shows. A development server would build what nobody wants to see.
    .then(() => import.meta.env.PROD && setTimeout(() => void prepareTaps(), 3000))
}

/** In place of the spinner. The phones that need the file do not ask for it again before the page is loaded anew. */
function offerRestart() {
  const button = document.createElement('button')
  button.id = 'restart'
  button.textContent = '加载失败，点击重试'
  button.onclick = () => location.reload()
  document.getElementById('launch')!.replaceWith(button)
}

// The youngest of the functions that an older phone lacks: where it is, they all are.
if ('canParse' in URL) start()
else void import('./platform/olderPhones').then(start, offerRestart)
