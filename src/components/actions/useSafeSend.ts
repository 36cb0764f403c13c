import { P, type Fail, type Failure, type Fields, type Reply } from '@/common/utils/ajax'
import { openInPlace } from '@/common/utils/multiPay'
import { useScreen } from '@/kit/screen'
import { reopenAs } from '@/kit/stack'

/**
 * Sends what mustn't count twice: an order, a transfer, an exchange. An answer that gets lost says nothing of the request,
 * so `place` takes the form's place: there the member sees whether it counted. Only a phone that was offline at the tap
 * keeps its form. `refused` hears of all that leaves the form there.
 */
export function useSafeSend(place: string | undefined) {
  const { layer } = useScreen()
  return async function send<T>(
    path: string,
    fields: Fields,
    success: (reply: Reply<T>) => unknown,
    refused?: Fail,
  ): Promise<void> {
    const wasOnline = navigator.onLine
    const restore = place && reopenAs(layer, place) // a reload loses the answer, too
    let failure: Failure | undefined
    await P<T>(
      path,
      fields,
      (reply) => {
        if (restore) restore()
        return success(reply)
      },
      (refusal) => (failure = refusal),
    )
    if (!failure) return
    if (place && failure.code === undefined && wasOnline) return openInPlace(place, '', layer)
    if (restore) restore()
    refused?.(failure)
  }
}
