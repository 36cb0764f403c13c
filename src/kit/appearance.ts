import { reactive } from 'vue'
import type { FoundRoute } from './routes'

/** What the server may change about the frame. */
export const appearance = reactive({
  appName: '',
  barColor: '#ab1810',
  badges: {} as Record<string, number>,
})

export interface Tab extends FoundRoute {
  pagePath: string
  text: string
  iconPath: string
  selectedIconPath: string
}
