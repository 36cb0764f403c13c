/** An order that is paid outside the app, until it is known to be paid. */
export interface OpenPayment {
  orderId: string
  orderType: number
  /** What was bought, as the request that created the order names it. */
  purchase?: string
  /** Whose payment it is. */
  member: string
  /** Where a paid one lands. */
  landing: string
  /** The order's own page, or the paying one where it has none. */
  orderPage: string
  /** Of the paying screen in the browser's history. */
  place: number
  /** When it began. */
  since: number
  /** Tells whether the money of a recharge has arrived: that may take some seconds. */
  creditPath?: string
  /** Somebody who waited has learned that it isn't paid. */
  isTold?: boolean
  /** At the last tap the server refused to say how it stands. */
  isRefused?: boolean
}

/** All that the app keeps on the phone. Values keep their types: a number comes back as a number. */
export interface StoredValues {
  [sid: `sid${string}`]: string
  [pack: `lang/${string}`]: Record<string, string>
  sys_lang: number
  isShowLoginTips: string
  kfAppId: string
  sharekeys: (string | number)[]
  recommend: string
  /** One alone, where an earlier build has written it. */
  payment: OpenPayment[] | OpenPayment
  /** The day on which live shows were last watched, and the seconds left to watch on it. */
  date: string
  countdownTime: number
  /** Goods whose release isn't sent yet, and whose they are. */
  goodsDraft: { member: string; goods: Record<string, string | number | string[]> }
}

const fallback = new Map<string, string>() // private windows and full phones refuse to store, not always to read

function read(key: string): string | null {
  try {
    return fallback.get(key) ?? localStorage.getItem(key)
  } catch {
    return null
  }
}

export function getStored<K extends keyof StoredValues>(key: K): StoredValues[K] | undefined {
  const text = read(key)
  if (text === null) return undefined
  try {
    return JSON.parse(text) as StoredValues[K]
  } catch {
    return undefined
  }
}

export function setStored<K extends keyof StoredValues>(key: K, value: StoredValues[K]) {
  const text = JSON.stringify(value)
  if (read(key) === text) return // writing takes a slow phone a while
  try {
    localStorage.setItem(key, text)
    fallback.delete(key)
  } catch {
    fallback.set(key, text)
  }
}

export function removeStored(key: keyof StoredValues) {
  fallback.delete(key)
  try {
    localStorage.removeItem(key)
  } catch {
    // nothing was stored there
  }
}
