import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { G } from '@/common/utils/ajax'
import { hasModule } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { useChallengeInvitation } from './useChallengeInvitation'

export interface RegionActivation {
  /** 1: an agent region of the member waits to be activated. */
  state?: Code
  /** How deep the region is: 1 a district, 2 a city, 3 a province. */
  region_type?: Code
  activate_img_url?: string
}

export type RegionPrompts = ReturnType<typeof useRegionPrompts>

/** What the agency programme asks of a member wherever they come by; `regionPrompts` draws it. */
export function useRegionPrompts() {
  const activation = ref<RegionActivation>({})
  const isActivationOpen = ref(false)
  const invitation = useChallengeInvitation()

  function ask() {
    if (hasModule('30')) {
      void G<RegionActivation>('/openapi/regionPartner/regionActivate', {}, ({ result }) => {
        activation.value = result
        isActivationOpen.value = same(result.state, 1)
      })
    }
    if (hasModule('110')) void invitation.getAgreement()
  }
  const closeDabiaoModal = () => (isActivationOpen.value = false)

  return reactive({ activation, isActivationOpen, invitation, ask, closeDabiaoModal })
}
