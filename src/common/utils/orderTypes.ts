// How an order reaches its buyer: `order_type`, by the server's codes.

export const collected = 2
export const delivered = 3
/** Within the same city. */
export const byCourier = 4
/** Of a quote alone: the buyer may choose. */
export const deliveredOrCollected = 5
export const presale = 6
export const intoCloudStock = 7
