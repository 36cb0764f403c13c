/*
 * Gathers the shop's areas into one list and hands it, with the caller's options, to
 * createOperator, which makes the running shop. An area such as kefu or live is a function of a
 * desk and a shop: while it runs it registers its routes on the desk, and the handlers it leaves
 * behind work on that shop.
 */
import { account } from './account'
import { addresses } from './addresses'
import { balances } from './balances'
import { agency } from './agency'
import { squads } from './agency/squads'
import { barterGoods } from './barter/goods'
import { barterSales } from './barter/sales'
import { sentOrders } from './barter/sentOrders'
import { barterRoles } from './barter/roles'
import { browse } from './browse'
import { cart } from './cart'
import { checkout } from './checkout'
import { cloudWarehouse } from './cloudWarehouse'
import { createOperator } from './core'
import { community } from './community'
import { coupons } from './coupons'
import { desk } from './desk'
import { eggs } from './eggs'
import { engagement } from './engagement'
import { device } from './device'
import { earnings } from './earnings'
import { films } from './films'
import { goods } from './goods'
import { groups } from './groups'
import { lucky } from './lucky'
import { memberCentre } from './memberCentre'
import { home } from './home'
import { kefu } from './kefu'
import { live } from './live'
import { merchants } from './merchant'
import { orders } from './orders'
import { payments } from './payments'
import { rewards } from './rewards'
import { serviceCentre } from './serviceCentre'
import { shell } from './shell'
import { video } from './video'
import { zones } from './zones'
import { wallet } from './wallet'

/**
 * An import alone adds nothing; an area reaches createOperator only through this list. The same
 * array serves each call of openShop, so what belongs to one shop has to be created inside the
 * area function, as kefu does with its map of conversations.
 */
const areas = [
  kefu,
  shell,
  desk,
  account,
  addresses,
  browse,
  goods,
  engagement,
  films,
  memberCentre,
  home,
  checkout,
  cart,
  coupons,
  payments,
  serviceCentre,
  cloudWarehouse,
  orders,
  balances,
  eggs,
  zones,
  groups,
  earnings,
  live,
  rewards,
  lucky,
  wallet,
  device,
  video,
  barterRoles,
  barterGoods,
  barterSales,
  sentOrders,
  merchants,
  community,
  agency,
  squads,
]

/** A fresh sample shop that forgets everything when it ends. */
export const openShop = (options?: Parameters<typeof createOperator>[1]) => createOperator(areas, options)
