import { defineAsyncComponent, type Component } from 'vue'

// What other areas show on the home page. The views take no props and load what they show; the home page's bottom
// brings their next page.

/** Stand alone below their top tab, by its type. */
export const tabViews: Record<string, Component> = {
  1: defineAsyncComponent(() => import('@/pages/community/FamilyCentre.vue')),
  2: defineAsyncComponent(() => import('@/pages/rewards/halls/ClaimHall.vue')),
  3: defineAsyncComponent(() => import('@/pages/rewards/halls/LordshipHall.vue')),
}

/** Stand among the showcases, by the showcase's type. */
export const showcaseViews: Record<string, Component> = {
  6: defineAsyncComponent(() => import('@/pages/live/HomeLiveBlock.vue')),
  7: defineAsyncComponent(() => import('@/pages/community/HomeFamilies.vue')),
}
