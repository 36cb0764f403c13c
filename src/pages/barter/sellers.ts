/*
 * Keeps what differs between two kinds of senders: the base of their API paths, a wording and two
 * pages. Code for both can take a `Seller` key and look the rest up.
 */
import { address } from '@/common/utils/common'

/** Who sends orders: members who barter, and the shop's suppliers. */
export const sellers = {
  barter: {
    base: '/openapi/yiwu',
    afterSales: '待处理售后',
    detail: 'pages/yiwuYizhuOrderDetail/yiwuYizhuOrderDetail',
    ship: 'pages/yiwuFahuo/yiwuFahuo',
  },
  supplier: {
    base: '/openapi/supplier',
    afterSales: '售后申请',
    detail: 'pages/gonghuoOrderDetail/gonghuoOrderDetail',
    ship: 'pages/gonghuoFahuo/gonghuoFahuo',
  },
} as const
export type Seller = keyof typeof sellers

/**
 * For 'supplier' and 7 it addresses pages/gonghuoFahuo/gonghuoFahuo with the id 7.
 */
export const shipPage = (seller: Seller, id: string | number | undefined) => address(sellers[seller].ship, { id })
