import { onScopeDispose } from 'vue'

/** The app-wide events and what they carry. */
export interface AppEvents {
  homeTabJump: void
  loginEnded: void
  /** Somebody else uses the app now: what the former member wrote is not for them. */
  memberChanged: void
  /** Something that was sent has changed the shop, or may have: what is in view may be old. */
  sentElsewhere: void
  /** A screen shows what it holds. */
  screenDrawn: void
  /** An order's own page has just learned how it stands. */
  orderRead: { orderId: string; currentState: string }
  /** The member has claimed goods, or bid for them. */
  goodsClaimed: void
}

type Handler<K extends keyof AppEvents> = (value: AppEvents[K]) => void
const handlers = new Map<keyof AppEvents, Set<(value: never) => void>>()

export function emitEvent<K extends keyof AppEvents>(
  name: K,
  ...[value]: AppEvents[K] extends void ? [] : [AppEvents[K]]
) {
  for (const handler of [...(handlers.get(name) ?? [])]) (handler as Handler<K>)(value as AppEvents[K])
}

/** For services that live as long as the app. */
export function listenEvent<K extends keyof AppEvents>(name: K, handler: Handler<K>): () => void {
  const list = handlers.get(name) ?? new Set()
  handlers.set(name, list)
  list.add(handler)
  return () => list.delete(handler)
}

/** For screens: the handler goes with them. */
export const onEvent = <K extends keyof AppEvents>(name: K, handler: Handler<K>) =>
  onScopeDispose(listenEvent(name, handler))
