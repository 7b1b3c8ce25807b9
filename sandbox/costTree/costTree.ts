/** Shows every cost tree with the sample project, without signing in: `npm start`, then /sandbox/costTree/costTree.html. */
import { Hono } from 'hono'
import { createPinia } from 'pinia'
import { createApp, h } from 'vue'
import ScreenFrame from '@/components/ScreenFrame.vue'
import { navigation, startNavigation } from '@/platform/navigation'
import { colorskin } from '@/utils/colorskin'
import '@/styles/base.css'
import 'virtual:icon-font.css'
import CostTreePage from './CostTreePage.vue'
import { dictionaryCalls } from '../dictionaries'
import { feeCalls } from './fees'
import type { Env, StandIn } from '../standIn'

const app = new Hono<Env>()
/**
 * Holds just `app` and `openPaths`, and the double cast hides the rest from the type checker. A
 * call that is added here and reads another part of `StandIn` would compile and then find
 * undefined.
 */
const standIn = { app, openPaths: new Set() } as Partial<StandIn> as StandIn
feeCalls(standIn)
dictionaryCalls(standIn)
const server = new Hono().route('/prod-api', app)
// Replaces the browser's fetch, so requests are answered inside the page. It has to be in place
// before `startNavigation` runs, as screens may load data.
globalThis.fetch = async (...request) => server.fetch(new Request(...request))

document.documentElement.style.cssText = colorskin()
createApp(() => navigation.screens.map((screen) => h(ScreenFrame, { screen, key: screen.id })))
  .use(createPinia())
  .mount('#app')
void startNavigation({
  pages: { costTree: { title: '成本树' } },
  load: async () => CostTreePage,
})
