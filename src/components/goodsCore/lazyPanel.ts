/*
 * Loads the purchase panel through a dynamic import, wrapped in `later`.
 */
import { later } from '../later'

export const PurchasePanel = later(() => import('./PurchasePanel.vue'))
