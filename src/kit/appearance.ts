import { reactive } from 'vue'

/** What the server may change about the frame. */
export const appearance = reactive({
  appName: '',
  barColor: '#ab1810',
  badges: {} as Record<string, number>,
})

export interface Tab {
  pagePath: string
  text: string
  iconPath: string
  selectedIconPath: string
}
