import { useEventListener } from '@vueuse/core'

/** Starts a film by itself. Where the phone won't do that with sound it begins without, and the next tap brings it. */
export function useSound(getVideo: () => HTMLVideoElement | undefined) {
  let isWaiting = false
  useEventListener(document, 'click', () => {
    const video = getVideo()
    if (!isWaiting || !video) return
    isWaiting = false
    video.muted = false
    setTimeout(() => void video.play().catch(() => undefined)) // a mouse on the film's own controls pauses it as well
  })
  return async function play() {
    const video = getVideo()
    try {
      await video?.play()
    } catch (error) {
      if ((error as Error).name !== 'NotAllowedError') return
      isWaiting = true
      video!.muted = true
      await video!.play().catch(() => undefined)
    }
  }
}
