import { computed, ref, watch } from 'vue'
import { useTimeoutFn } from '@vueuse/core'
import { P } from '@/common/utils/ajax'
import { same } from '@/common/utils/util'
import { usePoll } from '@/components/screen/usePoll'
import { useMask } from '@/kit/mask'
import type { Identity } from './identity'
import type { useAgreement } from './useAgreement'

const pace = 3000
const patience = 15_000

/** Has the provider sign with the member. That takes a while, of which only the beginning keeps the screen covered. */
export function useSigning(agreement: ReturnType<typeof useAgreement>, signed: () => unknown) {
  const mask = useMask()
  const isWaiting = ref(false)
  const uncover = useTimeoutFn(mask.hide, patience, { immediate: false })

  const poll = usePoll(async () => {
    if (!(await agreement.ask({ isQuiet: true })) || same(agreement.status, 3)) return false
    isWaiting.value = false
    uncover.stop()
    mask.hide()
    if (same(agreement.status, 0)) await signed()
    return true
  }, pace)

  // Also for whoever has come back meanwhile.
  watch(
    () => same(agreement.status, 3),
    (isSigning) => isSigning && poll.start(),
  )
  const sign = (identity: Identity) =>
    P('/openapi/user/zhicunSignUp', { ...identity }, () => {
      isWaiting.value = true
      mask.show('签署中...')
      uncover.start()
      poll.start()
    })
  return { sign, isWaiting, isUnderWay: computed(() => isWaiting.value || same(agreement.status, 3)) }
}
