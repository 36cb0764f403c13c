import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { G, P } from '@/common/utils/ajax'
import { hasModule } from '@/common/utils/common'
import { same, showOk } from '@/common/utils/util'
import { useAction } from './useAction'

interface RegionActivation {
  /** 1: an agent region of the member waits to be activated. */
  state?: Code
  activate_img_url?: string
}

interface ChallengeInvitation {
  /** 1: another agent waits for the member's answer. */
  exists?: Code
  headImgUrl?: string
  nickName?: string
  /** 1 district, 2 city, 3 province. */
  regionType?: Code
  region?: string
}

export type RegionPrompts = ReturnType<typeof useRegionPrompts>

/** What the agency programme asks of a member wherever they come by; `regionPrompts` draws it. */
export function useRegionPrompts() {
  const activation = ref<RegionActivation>({})
  const defenderInfo = ref<ChallengeInvitation>({})
  const isActivationOpen = ref(false)
  const isChallengeOpen = ref(false)

  function ask() {
    if (hasModule('30')) {
      void G<RegionActivation>('/openapi/regionPartner/regionActivate', {}, ({ result }) => {
        activation.value = result
        isActivationOpen.value = same(result.state, 1)
      })
    }
    if (hasModule('110')) void getAgreement()
  }
  const getAgreement = () =>
    G<ChallengeInvitation>('/openapi/regionPartner/agreement', {}, ({ result }) => {
      defenderInfo.value = result
      isChallengeOpen.value = same(result.exists, 1)
    })
  const toAgreeChallenge = useAction(() => {
    isChallengeOpen.value = false
    return P('/openapi/regionPartner/doAgree', {}, () => {
      void showOk('已同意挑战')
      return getAgreement() // another one may be waiting
    })
  })

  const closeDabiaoModal = () => (isActivationOpen.value = false)
  const closepkPopup = () => (isChallengeOpen.value = false)

  return reactive({
    activation,
    defenderInfo,
    isActivationOpen,
    isChallengeOpen,
    ask,
    toAgreeChallenge,
    closeDabiaoModal,
    closepkPopup,
  })
}
