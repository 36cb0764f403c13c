import { createApp, h } from 'vue'
import { globalData, readLaunch } from './App'
import { appearance } from './kit/appearance'
import { startLife } from './kit/life'
import { prefetch, startStack } from './kit/stack'
import Stage from './kit/stage.vue'
import { tabs } from './pages/tabs'
import './styles/values.css'
import './styles/base.css'
import './styles/blocks.css'

appearance.appName = globalData.appGlobalConfig.appName
readLaunch()
createApp({ render: () => h(Stage, { tabs }) }).mount('#app')

const isStarted = startStack({
  entry: {
    route: 'pages/mall/mall',
    record: { isTabBar: true, isQuit: true, navigationStyle: 'custom' },
    load: () => import('./pages/storefront/mall/mall.vue'),
  },
  table: async () => (await import('./pages/table')).table,
})
void Promise.all([isStarted, startLife()]).then(() => setTimeout(prepare, 1500))

/** While the member reads: what a failing network must not keep from them, and likely next screens. */
async function prepare() {
  await import('./kit/notices').catch(() => undefined)
  for (const picture of ['states/failed', 'common/toast-warn']) new Image().src = `/static/imgs/${picture}.png`
  await prefetch('pages/goods/goods', 'pages/goodsCate/goodsCate', 'pages/login/login')
}
