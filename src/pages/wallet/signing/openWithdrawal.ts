import { address } from '@/common/utils/common'
import type { Screen } from '@/kit/screen'
import { layers } from '@/kit/stack'
import type { Route } from '@/pages/table'

const form: Route = 'pages/vobeiTixian/vobeiTixian'

/** Signed: on to the withdrawal form, or back to the one from which the member came. A second one would invite to withdraw twice. */
export const openWithdrawal = (screen: Screen) =>
  layers[layers.indexOf(screen.layer) - 1]?.route === form ? screen.close() : screen.replaceBy(address(form))
