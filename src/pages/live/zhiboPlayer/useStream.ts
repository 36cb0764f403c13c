import { ref, watch } from 'vue'
import { useTimeoutFn } from '@vueuse/core'
import { useScreen } from '@/kit/screen'

/** When the picture is there. A stream that broke off, or was left, begins anew under a new address. */
export function useStream() {
  const { isShown } = useScreen()
  const isStreaming = ref(true)
  const { start, stop } = useTimeoutFn(() => (isStreaming.value = true), 2000, { immediate: false })

  function leave() {
    stop()
    isStreaming.value = false
  }
  function flushZhiboVideo() {
    leave()
    if (isShown.value) start()
  }
  watch(isShown, flushZhiboVideo)
  return { isStreaming, flushZhiboVideo }
}
