import { computed, nextTick, shallowReactive, shallowRef } from 'vue'
import type { Tab } from './appearance'
import { buildAddress, parseAddress, type Query } from './address'
import { find, findTab, setRoutes, type KnownRoutes } from './lookup'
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
  /** What it loads has stood in view. */
  isSeen?: boolean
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
  topLayer.value = layer // first: a listener may start it afresh
  for (const listener of topListeners) listener(layer)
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

function showTab(tab: Tab) {
  const open = layers.find(({ route, place }) => route === tab.pagePath && place === 0)
  closeFrom(1)
  setTop(open ?? addLayer(tab.pagePath, {}, tab, 0))
}

/** The tabs share the lowest entry. */
async function switchTab(tab: Tab, entry: number) {
  await travel(-entry)
  history.replaceState({ place: 0 }, '', hashOf(tab.pagePath))
  showTab(tab)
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

/** What a page that takes a screen's place replaces: it may lie right below already, and nobody wants to leave it twice. */
export function findReplaced(address: string, layer: Layer): Layer {
  const nameOf = ({ route, query }: Pick<Layer, 'route' | 'query'>) => buildAddress(route, query)
  const below = layers[layers.indexOf(layer) - 1]
  return below?.place && nameOf(below) === nameOf(parseAddress(address)) ? below : layer
}

/**
 * Sets what a reload, or "forward", opens in the place of the top screen: for what a screen must not forget. Returns what
 * puts the former address back.
 */
export function setReload(layer: Layer, address: string): () => void {
  const state = history.state as { place?: number } | null
  if (layer !== topLayer.value || layer.place !== state?.place) return () => undefined
  const former = location.hash.slice(1)
  history.replaceState(state, '', hashOf(address))
  return () => void setReload(layer, former)
}

/** Shows a screen at this place, or a tab. `entry` is where the browser's history stands. */
async function show(address: string, place: number, entry: number): Promise<Outcome> {
  const { route, query } = parseAddress(address)
  const found = await find(route)
  if (typeof found === 'string') return found
  if (found.record.isTabBar) {
    await switchTab(findTab(route), entry)
  } else {
    if (place < entry) await travel(place - entry)
    closeFrom(place)
    setTop(addLayer(route, query, found, place))
  }
  return 'opened'
}

async function openAt(address: string, place: number): Promise<Outcome> {
  const from = currentPlace()
  const outcome = await show(address, place, from)
  if (outcome !== 'opened' || currentPlace() === 0) return outcome
  await nextTick() // the screen asks for its data first: a new entry takes a slow phone a while
  const write = place > from ? 'pushState' : 'replaceState'
  history[write]({ place }, '', hashOf(address))
  return outcome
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
    returnTo(target)
  })
}

/** To the tab, where no screen is named: the address of the lowest entry tells which one. */
function returnTo(target: Layer | undefined) {
  if (!target) return showTab(findTab(parseAddress(location.hash.slice(1)).route))
  closeFrom(target.place + 1)
  setTop(target)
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
    if ((await show(address, from + 1, from + 1)) !== 'opened') await travel(-1)
  } else if (place > from) {
    if ((await show(address, place, place)) !== 'opened') await travel(from - place)
  } else if (closeOverlay) {
    await travel(from - place)
  } else if (place < from) {
    // After a reload the entries below have no living screen: on to the next one that has.
    const target = layers.filter((layer) => layer.place > 0 && layer.place <= place).at(-1)
    await travel((target?.place ?? 0) - place)
    returnTo(target)
  }
  return closeOverlay
}

/** A new screen, as if it had just been opened, takes the place of this one: what that one still waits for is void. */
export function startAfresh(layer: Layer) {
  const { route, query, record, load, place } = layer
  const fresh: Layer = { key: ++lastKey, route, query, record, load, place }
  layers.splice(layers.indexOf(layer), 1, fresh)
  if (topLayer.value === layer) topLayer.value = fresh
}

/** Stands for a screen whose route couldn't be looked up: its panel starts the page again, at the same address. */
const unreachable: FoundRoute = { record: {}, load: () => Promise.reject(new Error('no route table')) }

export function startStack(routes: KnownRoutes): Promise<void> {
  setRoutes(routes)
  onMemberTravel(() => void step(followHistory).then((closeOverlay) => closeOverlay?.()))
  return step(async () => {
    const address = location.hash.slice(1)
    const { route, query } = parseAddress(address)
    const place = (history.state as { place?: number } | null)?.place ?? 0
    const answer = route ? await find(route) : 'unknown'
    const found = answer === 'unreachable' ? unreachable : answer
    if (typeof found === 'string' || found.record.isTabBar) {
      return switchTab(findTab(route), place)
    }
    // A screen opened from outside has the home tab below it.
    const home = findTab('')
    addLayer(home.pagePath, {}, home, 0)
    if (place === 0) {
      history.replaceState({ place: 0 }, '', hashOf(home.pagePath))
      history.pushState({ place: 1 }, '', hashOf(address))
    }
    setTop(addLayer(route, query, found, place || 1))
  })
}
