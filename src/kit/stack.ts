import { computed, nextTick, shallowReactive, shallowRef } from 'vue'
import type { Tab } from './appearance'
import { parseAddress, type Query } from './address'
import { find, setRoutes, type KnownRoutes } from './lookup'
import { findOverlay } from './overlay'
import type { FoundRoute, RouteRecord } from './routes'
import { onMemberTravel, step, travel } from './steps'

/**
 * The page stack. It lies over the browser's history: the tabs share the lowest entry, each screen
 * above them has its own, so that the phone's back button, the browser's and the app's do the same.
 */
export interface Layer {
  readonly key: number
  readonly route: string
  readonly query: Query
  readonly record: RouteRecord
  readonly load: FoundRoute['load']
  /** Number of its entry in the browser's history; 0 for tabs. */
  readonly place: number
  /** The member has typed or picked something here that isn't sent yet. */
  isFilledIn?: boolean
  /** What the phone's back button does here instead of leaving, at a time when the screen must not be left unasked. */
  holdBack?: () => (() => void) | undefined
}

export type Outcome = 'opened' | 'unknown' | 'unreachable'

let lastKey = 0

export const layers = shallowReactive<Layer[]>([])
const topLayer = shallowRef<Layer>()
export const top = computed(() => topLayer.value)

type TopListener = (to: Layer) => void
const topListeners: TopListener[] = []

/** Told before the new top screen's own handlers run. */
export function onTopChange(listener: TopListener) {
  topListeners.push(listener)
}

function setTop(layer: Layer) {
  if (topLayer.value === layer) return
  for (const listener of topListeners) listener(layer)
  topLayer.value = layer
}

function addLayer(route: string, query: Query, { record, load }: FoundRoute, place: number): Layer {
  const layer: Layer = { key: ++lastKey, route, query, record, load, place }
  layers.push(layer)
  return layer
}

function closeFrom(place: number) {
  const closed = layers.filter((layer) => layer.place > 0 && layer.place >= place)
  for (const layer of closed) layers.splice(layers.indexOf(layer), 1)
}

const hashOf = (address: string) => `#/${address.replace(/^\/+/, '')}`

function showTab(route: string, found: FoundRoute) {
  const open = layers.find((layer) => layer.route === route && layer.place === 0)
  history.replaceState({ place: 0 }, '', hashOf(route))
  closeFrom(1)
  setTop(open ?? addLayer(route, {}, found, 0))
}

const currentPlace = () => topLayer.value?.place ?? 0

/** Opens a screen on top; a tab's address leads to the tab, without its query. */
export function navigateTo(address: string): Promise<Outcome> {
  return step(() => openAt(address, currentPlace() + 1))
}

/**
 * Puts a screen in the place of another one (the top one, if none is named) and of all above that. Opens it on top where
 * the member has left the other one by then.
 */
export function redirectTo(address: string, replaced?: Layer): Promise<Outcome> {
  return step(() => {
    const isLeft = replaced && !layers.includes(replaced)
    return openAt(address, isLeft ? currentPlace() + 1 : Math.max(replaced?.place ?? currentPlace(), 1))
  })
}

/**
 * A reload, or "forward", opens this address in the place of the top screen: for what a screen must not
 * forget. Returns what puts the former address back.
 */
export function reopenAs(layer: Layer, address: string): () => void {
  const state = history.state as { place?: number } | null
  if (layer !== topLayer.value || layer.place !== state?.place) return () => undefined
  const former = location.hash.slice(1)
  history.replaceState(state, '', hashOf(address))
  return () => void reopenAs(layer, former)
}

async function openAt(address: string, place: number): Promise<Outcome> {
  const { route, query } = parseAddress(address)
  const found = await find(route)
  if (typeof found === 'string') return found
  const from = currentPlace()
  if (found.record.isTabBar) {
    await travel(-from)
    showTab(route, found)
    return 'opened'
  }
  const isNewEntry = place > from
  if (!isNewEntry) {
    await travel(place - from)
    history.replaceState({ place }, '', hashOf(address))
  }
  closeFrom(place)
  setTop(addLayer(route, query, found, place))
  if (isNewEntry) {
    await nextTick() // the screen asks for its data first: a new entry takes a slow phone a while
    history.pushState({ place }, '', hashOf(address))
  }
  return 'opened'
}

/**
 * Goes back by so many screens, at most to the tab. On a tab it leaves the app, as the phone's button does. From a
 * screen that is named, only if the member hasn't left it by then.
 */
export function navigateBack(count = 1, from?: Layer): Promise<void> {
  return step(async () => {
    if (from && from !== topLayer.value) return
    const above = layers.filter((layer) => layer.place > 0)
    if (!above.length) return history.back()
    const target = above.at(-1 - count)
    await travel((target?.place ?? 0) - currentPlace())
    returnTo(target?.place ?? 0)
  })
}

let currentTab: Layer | undefined
onTopChange((to) => {
  if (to.place === 0) currentTab = to
})

function returnTo(place: number) {
  closeFrom(place + 1)
  const target = layers.find((layer) => layer.place === place && place > 0) ?? currentTab
  if (target) setTop(target)
}

/**
 * The member used the browser's or the phone's own buttons, or typed an address. What lies over the screen is
 * closed once the history rests: the answer to a dialog may lead on.
 */
async function followHistory(): Promise<(() => void) | undefined> {
  const place = (history.state as { place?: number } | null)?.place
  const address = location.hash.slice(1)
  const from = currentPlace()
  const closeOverlay = place !== undefined && place < from ? (findOverlay() ?? topLayer.value?.holdBack?.()) : undefined
  if (place === undefined) {
    history.replaceState({ place: from + 1 }, '')
    if ((await reopen(address, from + 1)) !== 'opened') {
      await travel(-1)
    }
  } else if (place > from) {
    if ((await reopen(address, place)) !== 'opened') await travel(from - place)
  } else if (closeOverlay) {
    await travel(from - place)
  } else if (place < from) {
    // After a reload the entries below have no living screen: on to the next one that has.
    const living = layers.filter((layer) => layer.place <= place).map((layer) => layer.place)
    const target = Math.max(0, ...living)
    await travel(target - place)
    returnTo(target)
  }
  return closeOverlay
}

async function reopen(address: string, place: number): Promise<Outcome> {
  const { route, query } = parseAddress(address)
  const found = await find(route)
  if (typeof found === 'string') return found
  if (found.record.isTabBar) {
    await travel(-place)
    showTab(route, found)
  } else {
    closeFrom(place)
    setTop(addLayer(route, query, found, place))
  }
  return 'opened'
}

/** A new screen, as if it had just been opened, takes the place of this one: what that one still waits for is void. */
export function startAfresh(layer: Layer) {
  const { route, query, record, load, place } = layer
  const fresh: Layer = { key: ++lastKey, route, query, record, load, place }
  layers.splice(layers.indexOf(layer), 1, fresh)
  if (currentTab === layer) currentTab = fresh
  if (topLayer.value === layer) topLayer.value = fresh
}

/** Stands for a screen whose route couldn't be looked up: its panel starts the page again, at the same address. */
const unreachable: FoundRoute = { record: {}, load: () => Promise.reject(new Error('no route table')) }

export function startStack(routes: KnownRoutes): Promise<void> {
  setRoutes(routes)
  onMemberTravel(() => void step(followHistory).then((closeOverlay) => closeOverlay?.()))
  return step(async () => {
    const [home] = routes.tabs as [Tab]
    const address = location.hash.slice(1)
    const { route, query } = parseAddress(address)
    const place = (history.state as { place?: number } | null)?.place ?? 0
    const answer = route ? await find(route) : 'unknown'
    const found = answer === 'unreachable' ? unreachable : answer
    if (typeof found === 'string' || found.record.isTabBar) {
      await travel(-place)
      return typeof found === 'string' ? showTab(home.pagePath, home) : showTab(route, found)
    }
    // A screen opened from outside, or again after a reload, has the home tab below it.
    currentTab = addLayer(home.pagePath, {}, home, 0)
    if (place === 0) {
      history.replaceState({ place: 0 }, '', hashOf(home.pagePath))
      history.pushState({ place: 1 }, '', hashOf(address))
    }
    setTop(addLayer(route, query, found, place || 1))
  })
}
