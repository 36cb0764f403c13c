import { watchEffect } from 'vue'
import { langReplace } from '@/common/utils/util'
import { useScreen } from '@/kit/screen'

/** A title that holds one of the operator's own names, in the place of "$1", as soon as that is known. */
export function useNamedTitle(title: string, getName: () => string | undefined) {
  const screen = useScreen()
  watchEffect(() => screen.setTitle(langReplace(getName(), title)))
}
