/*
 * Turns the picture tables into PNG files and writes the stylesheet for the control icons. Colours
 * are read first, because each SVG has its var(--name) replaced by a plain value before it is
 * rendered. All pictures are rendered in memory and then written, so a bad colour or a missing
 * font stops the run with the old files untouched. Last, PNGs that no longer have an entry are
 * removed.
 */
import { mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { dirname } from 'node:path'
import { Resvg } from '@resvg/resvg-js'
import { format, resolveConfig } from 'prettier'
import { controlIcons } from '../pictures/controls'
import { drawing, words, type Picture } from '../pictures/draw'
import { pictures } from '../pictures/table'

/** Draws all pictures of the app, and the icons of Vant's controls, from their tables. */
const folder = 'public/static/imgs'
/**
 * A picture of 24 by 24 units becomes a PNG of 72 by 72 pixels.
 */
const scale = 3 // the sharpest phones

const styles = readFileSync('src/styles/values.css', 'utf8')
/**
 * Takes declarations written as `--name: #hex;` with one space after the colon. A colour given as
 * rgb() or through another variable is passed over, and using it in a picture then fails in
 * `paint`. If a name is declared twice, the later value stays.
 */
const colors = new Map([...styles.matchAll(/--([\w-]+): (#\w+);/g)].map(([, name, value]) => [name!, value!]))
/**
 * Colours that pictures may use beyond those found in the stylesheet. 'shade' has a fourth digit
 * for its opacity: 9 stands for 0x99 of 255, or 60%.
 */
const own = {
  ...{ white: '#fff', shade: '#2229', wechat: '#07b053', alipay: '#1677ff' },
  ...{ sage: '#e4ede3', sand: '#f8f0df', mist: '#e0ebf1' }, // behind goods
}
// Set after the stylesheet's colours, so these win where a name is in both.
for (const [name, value] of Object.entries(own)) colors.set(name, value)

const paint = (svg: string) =>
  svg.replace(/var\(--([\w-]+)\)/g, (_, name: string) => {
    const color = colors.get(name)
    // Stops at a misspelt name, which would otherwise go into the SVG as an empty colour.
    if (!color) throw new Error(`There is no colour "${name}".`)
    return color
  })

const wrap = ({ width, height, svg }: Picture) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${paint(svg)}</svg>`

/**
 * A trial word, measured before the real work. Without a Chinese font its box is absent or too
 * narrow, and words such as 已结束 would drop out of the pictures without any error.
 */
const word = new Resvg(wrap(drawing(20, 20, words(0, 16, '字')))).getBBox()
if (!word || word.width < 12) throw new Error('Words in pictures need a Chinese font (Debian: fonts-noto-cjk).')

const files = Object.entries(pictures).map(([name, picture]) => {
  const image = new Resvg(wrap(picture), { fitTo: { mode: 'zoom', value: scale } }).render()
  return [`${folder}/${name}.png`, image.asPng()] as const
})
for (const [file, image] of files) {
  mkdirSync(dirname(file), { recursive: true })
  writeFileSync(file, image)
}
// Names come relative to the folder: 'tabs/index.png' loses its last four characters and is looked
// up as 'tabs/index'. A PNG put here by hand is deleted too unless a table names it; files of
// other kinds stay.
for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' }))
  if (file.endsWith('.png') && !(file.slice(0, -4) in pictures)) rmSync(`${folder}/${file}`)

const controls = 'src/styles/vant-icons.css'
// Formatted with the project's own Prettier settings, so that a run without changes leaves no
// differences in the file. If there are no settings, spreading null adds nothing.
writeFileSync(controls, await format(controlIcons(), { ...(await resolveConfig(controls)), parser: 'css' }))
console.log(`${files.length} pictures`)
