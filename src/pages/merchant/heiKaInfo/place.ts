import type { Code } from '@/App'

/** The server hands on what its map service says: a text in which the parts of an address lie. */
export function readPlace(answer: unknown): string {
  try {
    const found = (typeof answer === 'string' ? JSON.parse(answer) : answer) as {
      result?: { address_component?: { province?: string; city?: string; district?: string } }
    }
    const { province = '', city = '', district = '' } = found.result?.address_component ?? {}
    return province + city + district
  } catch {
    return ''
  }
}

/** Kilometres are cut, not rounded: nothing seems nearer than it is. */
export function readDistance(meters: Code = 0): string {
  const distance = Math.floor(Number(meters)) || 0
  return distance > 1000 ? `${(Math.floor(distance / 10) / 100).toFixed(2)}km` : `${distance}m`
}
