import { pay_order_types, type Code } from '@/App'
import { G, type Fields } from '@/common/utils/ajax'
import { address } from '@/common/utils/common'
import { same, showOk } from '@/common/utils/util'
import { useDirectPayment } from '@/components/actions/useDirectPayment'
import { useScreen } from '@/kit/screen'

/** Signs up for an event, and pays where it has a fee. Whoever has a place is led to their events. */
export function useSignUp(path: string, activity_id: Code | undefined) {
  const screen = useScreen()
  const landing = address('pages/myExercise/myExercise')
  const news = '报名成功'

  function welcome() {
    void showOk(news)
    return screen.replaceBy(landing)
  }
  /** After a lost answer: whoever has a place by now is led on as after any sign-up. */
  const lookUp = (known: () => void) =>
    G<{ buttenType: Code }>('/openapi/activityRecord/info', { activity_id }, ({ result }) => {
      known()
      return same(result.buttenType, 5) ? welcome() : undefined
    })
  const signUp = useDirectPayment(
    (fields: Fields) => ({
      path,
      fields: { activity_id, ...fields },
      orderType: pay_order_types.baoming,
      landing,
      news,
      orderPage: address('pages/exerciseDetail/exerciseDetail', { activity_id }),
      success: welcome,
    }),
    { renew: lookUp },
  )
  return { signUp, welcome, lookUp }
}
