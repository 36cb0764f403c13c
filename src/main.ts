import './styles/values.css'
import './styles/base.css'
import './styles/blocks.css'
import { createApp, h, watch } from 'vue'
import { globalData, readLaunch } from './App'
import { getCartAmount } from './common/utils/common/cartAmount'
import { appearance } from './kit/appearance'
import { listenEvent } from './kit/events'
import { startLife } from './kit/life'
import { prefetch } from './kit/lookup'
import { startStack } from './kit/stack'
import { getStored } from './kit/storage'
import Stage from './kit/Stage.vue'
import { goods, tabs } from './pages/tabs'

appearance.appName = globalData.appGlobalConfig.appName
readLaunch()
// An iPhone zooms in at fields with small letters, and stays so. Fingers can still zoom there; elsewhere they couldn't.
if (globalData.platform === 'ios')
  document.querySelector<HTMLMetaElement>('[name=viewport]')!.content += ', maximum-scale=1'
createApp({ render: () => h(Stage, { tabs }) }).mount('#app')

const isDrawn = new Promise<void>((resolve) => listenEvent('screenDrawn', resolve))
const isStarted = startStack({
  tabs,
  next: goods,
  table: async () => (await import('./pages/table')).table,
})
// An open payment is asked about before a screen loads; any other start does without the launcher.
const isPrepared = getStored('payment')
  ? isStarted.then(() => import('./common/utils/multiPay')).catch(() => undefined)
  : Promise.resolve()
void Promise.all([isStarted, isPrepared.then(startLife)]).then(prepare)

const atMost = (time: number, awaited: Promise<unknown>) =>
  Promise.race([awaited, new Promise((resolve) => setTimeout(resolve, time))])

/** Pictures that haven't come yet, so many screens deep. */
const getMissing = (screens: number) =>
  [...document.querySelectorAll('img')].filter((image) => {
    const { top, left } = image.getBoundingClientRect()
    return !image.complete && top < screens * innerHeight && left < innerWidth
  })
/** Until all that the member is looking at is there. Where ever new pictures come, it isn't waited for the last. */
const loadPictures = () =>
  new Promise<void>((resolve) => {
    const end = () => {
      document.removeEventListener('load', look, true)
      resolve()
    }
    const look = () => {
      if (!getMissing(1).length) end()
    }
    document.addEventListener('load', look, true)
    setTimeout(end, 3000)
    look()
  })

/** While the member reads: likely next screens, the number on the cart tab, and what a failing network must not keep from them. */
async function prepare() {
  await atMost(3000, isDrawn)
  await loadPictures()
  for (const { iconPath, selectedIconPath } of tabs)
    for (const icon of [iconPath, selectedIconPath]) new Image().src = icon
  await prefetch('pages/goods/goods')
  for (const picture of getMissing(2)) picture.loading = 'eager' // before they are scrolled to
  watch(
    () => globalData.userSid,
    () => getCartAmount(),
    { immediate: true },
  )
  await import('./kit/notices').catch(() => undefined)
  for (const picture of ['states/failed', 'common/toast-warn']) new Image().src = `/static/imgs/${picture}.png`
  await prefetch('pages/goodsCate/goodsCate', 'pages/login/login')
}
