import { onScopeDispose, ref, shallowRef } from 'vue'
import { useTimeoutFn } from '@vueuse/core'
import { captureVideo } from '@/kit/pictures'
import { onHide } from '@/kit/screen'

/** The first that phones of both makers play; the last where nothing else can be written. */
const formats = ['video/mp4;codecs=avc1', 'video/mp4', 'video/webm']
const longest = 60_000

/**
 * Films in the page, or with the phone's own camera app where the page gets no camera. Covered or left, the screen
 * keeps what it has and frees the camera.
 */
export function useFilming(done: (file: File) => void) {
  const stream = shallowRef<MediaStream>()
  const isStarting = ref(false)
  let recorder: MediaRecorder | undefined
  let turn = 0

  const { start: stopInTime, stop: forget } = useTimeoutFn(() => stop(), longest, { immediate: false })
  function free(camera = stream.value) {
    for (const track of camera?.getTracks() ?? []) track.stop()
    stream.value = undefined
  }
  function stop() {
    turn++
    forget()
    isStarting.value = false
    if (recorder?.state === 'recording') recorder.stop()
    else free()
  }

  function record(camera: MediaStream) {
    const mimeType = formats.find((format) => MediaRecorder.isTypeSupported(format))
    const pieces: Blob[] = []
    stream.value = camera
    recorder = new MediaRecorder(camera, { mimeType })
    recorder.ondataavailable = ({ data }) => pieces.push(data)
    recorder.onstop = () => {
      free(camera)
      const type = (mimeType ?? 'video/webm').split(';')[0]!
      if (pieces.some(({ size }) => size)) done(new File(pieces, `film.${type.slice(6)}`, { type }))
    }
    recorder.start()
    stopInTime()
  }

  let isRefused = false
  async function openCameraApp() {
    const file = await captureVideo()
    if (file) done(file)
  }

  async function start() {
    if (isRefused) return openCameraApp()
    const own = ++turn
    isStarting.value = true
    try {
      const camera = await navigator.mediaDevices.getUserMedia({
        video: { width: 640, height: 480, facingMode: 'environment' },
        audio: true,
      })
      if (own !== turn) return free(camera)
      record(camera)
      isStarting.value = false
    } catch {
      if (own !== turn) return
      free()
      isStarting.value = false
      isRefused = true // too late after the tap, the browser opens nothing: the next one needn't ask first
      return openCameraApp()
    }
  }
  onHide(stop)
  onScopeDispose(stop)

  return { stream, isStarting, start, stop }
}
