import { reactive, ref } from 'vue'
import type { Code } from '@/App'
import { hasModule } from '@/common/utils/common'
import { same } from '@/common/utils/util'
import { serverRecord } from '@/components/screen/useRecord'
import { useChallengeInvitation } from './useChallengeInvitation'

export interface RegionActivation {
  /** 1: an agent region of the member waits to be activated. */
  state?: Code
  /** How deep the region is: 1 a district, 2 a city, 3 a province. */
  region_type?: Code
  activate_img_url?: string
}

export type RegionPrompts = ReturnType<typeof useRegionPrompts>

/** What the agency programme asks of a member wherever they come by; `<RegionPrompts>` draws it. */
export function useRegionPrompts() {
  const isActivationOpen = ref(false)
  const [activation, getRegionActivate] = serverRecord<RegionActivation>(
    '/openapi/regionPartner/regionActivate',
    {},
    { taken: ({ state }) => (isActivationOpen.value = same(state, 1)) },
  )
  const invitation = useChallengeInvitation()

  function ask() {
    if (hasModule('agencies')) void getRegionActivate()
    if (hasModule('challenges')) void invitation.getAgreement()
  }
  const closeDabiaoModal = () => (isActivationOpen.value = false)

  return reactive({ activation, isActivationOpen, invitation, ask, closeDabiaoModal })
}
