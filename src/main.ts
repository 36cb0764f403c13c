import './styles/values.css'
import './styles/base.css'
import './styles/blocks.css'
import { createApp, h, watch } from 'vue'
import { globalData, readLaunch } from './App'
import { getCartAmount } from './common/utils/common/cartAmount'
import { appearance } from './kit/appearance'
import { startLife } from './kit/life'
import { prefetch, startStack } from './kit/stack'
import { getStored } from './kit/storage'
import Stage from './kit/Stage.vue'
import { tabs } from './pages/tabs'

appearance.appName = globalData.appGlobalConfig.appName
readLaunch()
createApp({ render: () => h(Stage, { tabs }) }).mount('#app')

const isStarted = startStack({
  tabs,
  table: async () => (await import('./pages/table')).table,
})
// An open payment is asked about before a screen loads; any other start does without the launcher.
const isPrepared = getStored('payment')
  ? isStarted.then(() => import('./common/utils/multiPay')).catch(() => undefined)
  : Promise.resolve()
void Promise.all([isStarted, isPrepared.then(startLife)]).then(() => setTimeout(prepare, 1500))

/** While the member reads: the number on the cart tab, what a failing network must not keep from them, and likely next screens. */
async function prepare() {
  watch(() => globalData.userSid, getCartAmount, { immediate: true })
  await import('./kit/notices').catch(() => undefined)
  for (const picture of ['states/failed', 'common/toast-warn']) new Image().src = `/static/imgs/${picture}.png`
  await prefetch('pages/goods/goods', 'pages/goodsCate/goodsCate', 'pages/login/login')
}
