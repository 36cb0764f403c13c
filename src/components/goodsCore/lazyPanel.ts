import { defineAsyncComponent } from 'vue'

/** Comes once the page stands. Without it nobody can buy, so a phone that was offline just then asks again. */
export const PurchasePanel = defineAsyncComponent({
  loader: () => import('./PurchasePanel.vue'),
  onError: (_, retry, fail, attempts) => (attempts < 6 ? void setTimeout(retry, attempts * 1000) : fail()),
})
