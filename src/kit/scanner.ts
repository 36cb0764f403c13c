import { createApp } from 'vue'

let scanning: Promise<string | undefined> | undefined

/** Reads a QR code through the camera or from a picture; nothing when the member gives up. One scanner at a time. */
export const scanCode = () => (scanning ??= scan().finally(() => (scanning = undefined)))

async function scan(): Promise<string | undefined> {
  const { default: Scanner } = await import('./ScannerView.vue')
  const place = document.createElement('div')
  document.querySelector('.stage')?.append(place)
  return new Promise((resolve) => {
    const view = createApp(Scanner, {
      onEnd(text?: string) {
        view.unmount()
        place.remove()
        resolve(text)
      },
    })
    view.mount(place)
  })
}
