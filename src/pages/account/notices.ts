/*
 * Describes the rows of two message lists; only system messages carry an id.
 */
import type { Code } from '@/App'

export interface SystemMessage {
  id: Code
  title: string
  is_read?: Code
  create_time: string
  content: string
}

export interface ImportantNotice {
  title: string
  content: string
}
