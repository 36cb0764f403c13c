/*
 * Sets up five areas in turn on the same desk and shop, so what one changes in the shop the others
 * see.
 */
import type { Area } from '../core'
import { articleArea } from './articles'
import { contestArea } from './contests'
import { courseArea } from './courses'
import { eventArea } from './events'
import { pointsArea } from './points'

/** Courses, events, articles, points for every day, contests. */
export const engagement: Area = (desk, shop) => {
  for (const area of [courseArea, eventArea, articleArea, pointsArea, contestArea]) area(desk, shop)
}
