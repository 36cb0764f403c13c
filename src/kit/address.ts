export type Query = Record<string, string | undefined>
export type QueryValue = string | number | null | undefined

/** The one way in which an address of a screen is made. */
export function buildAddress(route: string, values: Record<string, QueryValue> = {}): string {
  const query = Object.entries(values)
    .map(([name, value]) => `${name}=${encodeURIComponent(value ?? '')}`)
    .join('&')
  return `/${route}${query && `?${query}`}`
}

/** Takes an address apart and decodes its values once. An empty value reads as absent. */
export function parseAddress(address: string): { route: string; query: Query } {
  const start = address.indexOf('?')
  const path = start < 0 ? address : address.slice(0, start)
  return { route: path.replace(/^\/+/, ''), query: start < 0 ? {} : parseQuery(address.slice(start + 1)) }
}

export function parseQuery(text: string): Query {
  const query: Query = Object.create(null)
  for (const pair of text.split('&')) {
    const split = pair.indexOf('=')
    if (split > 0 && split < pair.length - 1) query[pair.slice(0, split)] = decode(pair.slice(split + 1))
  }
  return query
}

export function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text // a "%" that was never encoded: addresses typed by people hold such
  }
}
