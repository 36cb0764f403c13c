// In which activity something is bought: `actType`, by the server's codes. Constants of their own, so that the build puts
// the numbers in place: the start script needs some.

/** Also stands where there is no activity. */
export const flashSale = 0
export const groupBuy = 1
/** So many articles of the member's choice for one price. */
export const pickSet = 4
/** Articles that must come to a least sum. */
export const miniSet = 5
export const haipin = 8
export const lucky = 9
export const devicePackage = 10
