/** Whether a plain colour takes dark text. Whatever isn't one (a picture, a gradient) counts as dark. */
export function isLight(background = ''): boolean {
  const context = document.createElement('canvas').getContext('2d')
  if (!context || !background) return false
  context.fillStyle = background // the browser reads any notation, and writes "#rrggbb", or "rgba(…)" where it is seen through
  const text = context.fillStyle
  const [red = 0, green = 0, blue = 0, opacity = 1] = text.startsWith('#')
    ? [1, 3, 5].map((at) => parseInt(text.slice(at, at + 2), 16))
    : (text.match(/[\d.]+/g) ?? []).map(Number)
  return opacity < 0.5 || red * 0.3 + green * 0.59 + blue * 0.11 > 170
}
