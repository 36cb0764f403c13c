import type { Code } from '@/App'

/** What the server asks for before it activates something, and whether it holds. */
export interface Condition {
  title: string
  is_true: Code
}
