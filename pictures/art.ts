import { at, disc, drawing, entry, icon, solid, square, type Picture } from './draw'

/** What the icon set doesn't have, and what several areas share. */

// The tick is heavier than the set's own, so that it reads on a disc of 20.
export const tick =
  '<path fill="currentColor" stroke="currentColor" stroke-linejoin="round" stroke-width="1.35" d="M3.5 12.4 8.7 15.4 20.9 6.1 8.9 17.8Z"/>'
export const chosen = drawing(
  20,
  20,
  `<circle cx="10" cy="10" r="10" fill="var(--red)"/>
  <svg x="2" y="2.6" width="16" height="16" viewBox="0 0 24 24" color="var(--white)">${tick}</svg>`,
)
export const unchosen = drawing(20, 20, '<circle cx="10" cy="10" r="9.5" fill="none" stroke="var(--off)"/>')

/** Says what kind of offer something is, on any ground. */
export const badge = (name: string, color = 'red') => square(color, 24, solid(name, 'white', 16))
/** Speaks for a whole page or question. */
export const emblem = (name: string) => disc('red-tint', 88, entry(name, 48))
/** Marks the member's own row or picture. */
export const own = disc('red', 16, solid('user', 'white', 10))
export const play = (size: number) => disc('shade', size, solid('play', 'white', size / 2))

/** A red packet: sealed, or open with its letter out. */
export function packet(size: number, isOpen = false) {
  const letter = '<rect x="6" y="2" width="12" height="12" rx="1.5" fill="var(--champagne)"/>'
  const flap = '<path d="M4 5a3 3 0 0 1 3-3h10a3 3 0 0 1 3 3v3.5c-4.5 4-11.5 4-16 0Z" fill="var(--red-pressed)"/>'
  const body = isOpen
    ? '<path d="M4 9c4.5 4 11.5 4 16 0v10a3 3 0 0 1-3 3H7a3 3 0 0 1-3-3Z" fill="var(--red)"/>'
    : '<rect x="4" y="2" width="16" height="20" rx="3" fill="var(--red)"/>'
  const seal = '<circle cx="12" cy="11.5" r="3" fill="var(--amber)"/>'
  return drawing(
    size,
    size,
    `<svg width="${size}" height="${size}" viewBox="0 0 24 24">${isOpen ? letter + body : body + flap + seal}</svg>`,
  )
}

/** The red behind a page's head; white text stands on it. */
export function head(name: string, height = 180) {
  const sign = icon(`${name}-bold`, 'white', 168)
  return drawing(
    390,
    height,
    `<rect width="390" height="${height}" fill="var(--red)"/>${at(238, height - 140, sign, 0.09)}`,
  )
}

/** Hills in the morning: land to be had. The left half stays quiet for words. */
export function land(width: number, height: number, radius = 0) {
  const flag = icon('flag-bold', 'red', 36)
  return drawing(
    width,
    height,
    `<clipPath id="edge"><rect width="${width}" height="${height}" rx="${radius}"/></clipPath>
    <g clip-path="url(#edge)">
      <rect width="${width}" height="${height}" fill="var(--sand)"/>
      <g transform="translate(${width} ${height}) scale(${height / 150}) translate(-390 -150)">
        <circle cx="238" cy="62" r="20" fill="var(--champagne)"/>
        <path d="M150 150c50-10 70-66 104-66s60 46 136 30v36Z" fill="#cfe0d0"/>
        ${at(318, 52, flag)}
        <path d="M190 150c60-4 96-64 148-62 24 1 40 12 52 20v42Z" fill="#8fb59a"/>
      </g>
    </g>`,
  )
}

/** A mark beside the words of a row or card, on a quiet disc. */
export const quiet = (name: string, size = 40): Picture => disc('red-tint', size, solid(name, 'red', size / 2))
