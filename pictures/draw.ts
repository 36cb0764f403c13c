import { createRequire } from 'node:module'

/** A drawing in CSS pixels. Colours are named as in the app's styles: `var(--red)`. */
export interface Picture {
  width: number
  height: number
  svg: string
}

const load = createRequire(import.meta.url)
const sets = {
  solar: load('@iconify-json/solar/icons.json'),
  ri: load('@iconify-json/ri/icons.json'),
} as Record<string, { icons: Record<string, { body: string }> }>

/** The shapes of an icon on its grid of 24. Solar's icons go by their bare names. */
export function getIcon(name: string): string {
  const [set, icon] = name.includes(':') ? (name.split(':') as [string, string]) : ['solar', name]
  const shapes = sets[set]?.icons[icon]?.body
  if (!shapes) throw new Error(`There is no icon "${name}".`)
  return shapes
}

export const drawing = (width: number, height: number, svg: string): Picture => ({ width, height, svg })

export const icon = (name: string, color: string, size: number): Picture =>
  drawing(
    size,
    size,
    `<svg width="${size}" height="${size}" viewBox="0 0 24 24" color="var(--${color})">${getIcon(name)}</svg>`,
  )

/** Part of a drawing: another picture with its upper left corner at a place. */
export const at = (x: number, y: number, { svg }: Picture, opacity = 1) =>
  `<g transform="translate(${x} ${y})" opacity="${opacity}">${svg}</g>`

export const words = (x: number, y: number, text: string, style = 'font-size="16"') =>
  `<text x="${x}" y="${y}" font-family="Noto Sans CJK SC" fill="var(--ink)" ${style}>${text}</text>`

// The families of icons.

/** Bars and actions. */
export const line = (name: string, color = 'ink', size = 24) => icon(`${name}-linear`, color, size)
export const bar = (name: string) => line(name, 'white')
/** What is chosen, and small marks. */
export const solid = (name: string, color = 'red', size = 24) => icon(`${name}-bold`, color, size)
export const entry = (name: string, size = 28) => icon(`${name}-bold-duotone`, 'red', size)
export const empty = (name: string) => icon(`${name}-bold-duotone`, 'off', 56)

// Grounds, with a picture in their middle.

const on = (ground: string, size: number, picture: Picture) =>
  drawing(size, size, ground + at((size - picture.width) / 2, (size - picture.height) / 2, picture))

export const disc = (color: string, size: number, picture: Picture) =>
  on(`<circle cx="${size / 2}" cy="${size / 2}" r="${size / 2}" fill="var(--${color})"/>`, size, picture)

export const square = (color: string, size: number, picture: Picture) =>
  on(`<rect width="${size}" height="${size}" rx="${size / 4}" fill="var(--${color})"/>`, size, picture)
