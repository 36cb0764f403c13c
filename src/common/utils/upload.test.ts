import { afterEach, expect, test, vi } from 'vitest'
import { fixImageOrientation } from './upload'

/** The head of a JPEG file whose Exif data holds nothing but how the photo lies. */
const taken = (orientation: number) =>
  new Uint8Array([
    ...[0xff, 0xd8, 0xff, 0xe1, 0, 34, 0x45, 0x78, 0x69, 0x66, 0, 0, 0x4d, 0x4d, 0, 42, 0, 0, 0, 8],
    ...[0, 1, 1, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0],
  ])
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

// The browser has turned the picture by the time it tells its size; the limit goes by the width in the file.
test.each([
  { lies: 1, reads: [1000, 750], sends: '500x375' },
  { lies: 6, reads: [750, 1000], sends: '375x500' },
  { lies: 3, reads: [480, 900], sends: '480x900' },
])('a photo of orientation $lies goes out as $sends', async ({ lies, reads: [width, height], sends }) => {
  vi.stubGlobal('fetch', async () => new Response(taken(lies)))
  vi.stubGlobal('createImageBitmap', async () => ({ width, height }))
  const draw = vi.fn()
  vi.spyOn(HTMLCanvasElement.prototype, 'getContext').mockReturnValue({ drawImage: draw } as never)
  vi.spyOn(HTMLCanvasElement.prototype, 'toDataURL').mockImplementation(function (this: HTMLCanvasElement) {
    return `${this.width}x${this.height}`
  })
  const success = vi.fn()
  await fixImageOrientation({ url: 'blob:photo', success })
  expect(success.mock.calls).toEqual([[sends]])
  expect(draw).toHaveBeenCalledOnce()
})

test('without a photo there is nothing to send', async () => {
  const success = vi.fn()
  await fixImageOrientation({ success })
  expect(success.mock.calls).toEqual([[]])
})
