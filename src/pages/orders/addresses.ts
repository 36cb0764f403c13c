/*
 * Describes a delivery address, with each level of its region as id and name.
 */
import type { Code } from '@/App'

/** Where goods are sent to. */
export interface DeliveryAddress {
  id: Code
  reName: string
  rePhone: string
  provinceId: Code
  provinceName: string
  cityId: Code
  cityName: string
  districtId: Code
  districtName: string
  detailAddr: string
  isDefault: Code
}
