/*
 * Sends the signing request and polls the agreement until its status is no longer 3. `isWaiting`
 * bridges the time from the accepted request to the first status that settles it, and the status
 * itself covers a signing begun earlier. Both start the same poll, which ends the waiting and
 * calls `signed` only for status 0.
 */
import { computed, ref, watch } from 'vue'
import { useTimeoutFn } from '@vueuse/core'
import { same } from '@/common/utils/util'
import type { Safe } from '@/components/actions/useSafeAction'
import { usePoll } from '@/components/screen/usePoll'
import { useMask } from '@/kit/mask'
import type { Identity } from './identity'
import { useAgreement } from './useAgreement'

const pace = 3000
const patience = 15_000

/** Has the provider sign with the member. That takes a while, of which only the beginning keeps the screen covered. */
export function useSigning(signed: () => unknown) {
  const [agreement, ask] = useAgreement()
  const mask = useMask()
  const isWaiting = ref(false)
  // Lifts the mask after 15 seconds at the latest, while the poll goes on behind it.
  const uncover = useTimeoutFn(mask.hide, patience, { immediate: false })

  const poll = usePoll(async () => {
    const known = agreement.value
    await ask(undefined, undefined, 'quiet')
    // The same object as before means that no new answer was taken in. Without this check, a
    // status 2 left from an earlier failure would end the new attempt at once.
    if (agreement.value === known || same(agreement.value.status, 3)) return false
    isWaiting.value = false
    uncover.stop()
    mask.hide()
    if (same(agreement.value.status, 0)) await signed()
    return true
  }, pace)

  const isKnownToSign = computed(() => same(agreement.value.status, 3))
  watch(isKnownToSign, (isSigning) => isSigning && poll.start()) // also for whoever has come back meanwhile
  const sign = (safe: Safe, identity: Identity) =>
    safe.P('/openapi/user/zhicunSignUp', { ...identity }, () => {
      isWaiting.value = true
      mask.show('签署中...')
      uncover.start()
      poll.start()
    })
  return { agreement, ask, sign, isUnderWay: computed(() => isWaiting.value || isKnownToSign.value) }
}
