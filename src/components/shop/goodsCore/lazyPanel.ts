/*
 * Fetches the purchase panel's code when it is first drawn.
 */
import { later } from '@/components/screen/later'

export const PurchasePanel = later(() => import('./PurchasePanel.vue'))
