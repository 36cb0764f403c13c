import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { same, showOk } from '@/common/utils/util'
import { useSafeAction } from '@/components/actions/useSafeAction'

export interface ChallengeInvitation {
  /** 1: another agent waits for the member's answer. */
  exists?: Code
  headImgUrl?: string
  nickName?: string
  /** 1 district, 2 city, 3 province. */
  regionType?: Code
  region?: string
}

export type Invitation = ReturnType<typeof useChallengeInvitation>

/**
 * Another agent's challenge, which the member may accept; `ChallengePopup` draws it. It closes at the tap, or, where it
 * `staysOpen`, once the challenge is accepted.
 */
export function useChallengeInvitation({
  accepted,
  staysOpen = false,
}: { accepted?: () => unknown; staysOpen?: boolean } = {}) {
  const defenderInfo = ref<ChallengeInvitation>({})
  const isChallengeOpen = ref(false)

  const getAgreement = (known?: () => void) =>
    G<ChallengeInvitation>('/openapi/regionPartner/agreement', {}, ({ result }) => {
      known?.()
      defenderInfo.value = result
      isChallengeOpen.value = same(result.exists, 1)
    })
  // The request names no challenge: after a lost answer it might accept one that the member hasn't seen.
  const toAgreeChallenge = useSafeAction(
    (safe) => {
      isChallengeOpen.value = staysOpen
      return safe.P('/openapi/regionPartner/doAgree', {}, () => {
        isChallengeOpen.value = false
        void showOk('已同意挑战')
        accepted?.()
        return getAgreement() // another one may be waiting
      })
    },
    { renew: getAgreement },
  )
  const closepkPopup = () => (isChallengeOpen.value = false)

  return reactive({ defenderInfo, isChallengeOpen, getAgreement, toAgreeChallenge, closepkPopup })
}
