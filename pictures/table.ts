/*
 * Merges the tables of the separate areas into one, from which scripts/pictures.ts draws the PNG
 * files. Spreads apply in order and a repeated key raises no error: the later table silently wins.
 * A new area takes effect once it is imported and spread here; a picture dropped from the tables
 * has its PNG deleted at the next run.
 */
import { account } from './account'
import { barter } from './barter'
import { community } from './community'
import { device } from './device'
import { earnings } from './earnings'
import { engagement } from './engagement'
import { groupbuy } from './groupbuy'
import { live } from './live'
import { lucky } from './lucky'
import { merchant } from './merchant'
import { orders } from './orders'
import { rewards } from './rewards'
import { shell } from './shell'
import { storefront } from './storefront'
import { video } from './video'
import { wallet } from './wallet'
import type { Picture } from './draw'

/** The app's own pictures, by their path under /static/imgs. After a change: `npm run pictures`. */
export const pictures = {
  ...shell,
  ...account,
  ...storefront,
  ...orders,
  ...wallet,
  ...earnings,
  ...groupbuy,
  ...lucky,
  ...rewards,
  ...live,
  ...video,
  ...engagement,
  ...community,
  ...merchant,
  ...barter,
  ...device,
} satisfies Record<string, Picture>

/**
 * The union of the real keys, such as 'tabs/index'. It stays this narrow because `satisfies`
 * checks the table without widening it; annotating the table as a Record would turn this type into
 * plain string and let misspelt names through.
 */
export type PictureName = keyof typeof pictures
