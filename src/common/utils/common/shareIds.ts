import type { Code } from '@/App'
import { getStored, setStored } from '@/kit/storage'
import { same } from '../util'

/** Whether this share was opened before; each counts once. */
export function checkShareIds(id: Code): boolean {
  const ids = getStored('sharekeys') ?? []
  const at = ids.findIndex((known) => same(known, id))
  if (at < 0) return false
  setStored(
    'sharekeys',
    ids.filter((_, index) => index !== at),
  )
  return true
}
