/*
 * Builds the stylesheet that gives Vant's icon classes their shapes. Each entry of `icons` becomes
 * a data address in the `--icon` variable of its class, and one shared rule uses that variable as
 * a mask.
 */
import { tick } from './art'
import { getIcon } from './draw'

/** The icons that Vant's own controls ask for; its font with all the others stays out of the build. */
const icons = {
  arrow: getIcon('alt-arrow-right-linear'),
  'arrow-left': getIcon('alt-arrow-left-linear'),
  'arrow-up': getIcon('alt-arrow-up-linear'),
  'arrow-down': getIcon('alt-arrow-down-linear'),
  success: tick,
  fail: getIcon('close-linear'),
  warning: getIcon('danger-circle-bold'),
  cross: getIcon('close-linear'),
  close: getIcon('close-circle-linear'),
  clear: getIcon('close-circle-bold'),
  minus: getIcon('minus-linear'),
  search: getIcon('magnifier-linear'),
  star: getIcon('star-bold'),
  'star-o': getIcon('star-linear'),
  photograph: getIcon('camera-linear'),
  photo: getIcon('gallery-linear'),
  'photo-fail': getIcon('gallery-remove-linear'),
  description: getIcon('document-text-linear'),
}

/**
 * Double quotes turn into single ones because the result stands inside a double-quoted url(). Of
 * the rest only <, > and # are escaped, so < becomes %3C; a bare # would end the address and start
 * a fragment.
 */
const address = (shapes: string) =>
  `data:image/svg+xml,${`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 24 24">${shapes}</svg>`
    .replaceAll('"', "'")
    .replace(/[<>#]/g, encodeURIComponent)}`

/**
 * The mask takes only the opacity of the shapes, so colours inside them don't matter and an icon
 * follows the text colour around it.
 */
export const controlIcons = () => `
/* Drawn by \`npm run pictures\`. */
.van-icon { position: relative; display: inline-block; font-size: inherit; line-height: 1; }
/* The blank gives the icon the height of a line, in the middle of which it stands. */
[class*='van-icon-']::before {
  display: inline-block;
  width: 1em;
  background: currentcolor;
  -webkit-mask: var(--icon) center / 1em no-repeat;
  content: '\\a0';
}
.van-icon__image { display: block; width: 1em; height: 1em; object-fit: contain; }
${Object.entries(icons)
  .map(([name, shapes]) => `.van-icon-${name} { --icon: url("${address(shapes)}"); }`)
  .join('\n')}
.van-popup__close-icon { --icon: url("${address(icons.close)}"); }
`
