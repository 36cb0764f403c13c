import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { same } from '@/common/utils/util'
import { serverRecord } from '@/components/screen/useRecord'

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

/** Another agent's challenge; in `ChallengePopup` the member may accept it. */
export function useChallengeInvitation() {
  const isChallengeOpen = ref(false)
  const [defenderInfo, getAgreement] = serverRecord<ChallengeInvitation>(
    '/openapi/regionPartner/agreement',
    {},
    { taken: ({ exists }) => (isChallengeOpen.value = same(exists, 1)) },
  )
  const closepkPopup = () => (isChallengeOpen.value = false)

  return reactive({ defenderInfo, isChallengeOpen, getAgreement, closepkPopup })
}
