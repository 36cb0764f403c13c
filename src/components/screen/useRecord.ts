import { ref, type Ref } from 'vue'
import { G, P, type Fields } from '@/common/utils/ajax'
import { useStartUp, type StartUpOptions } from './useStartUp'

/** The start of a screen that shows one record of the server; within `<container>` it is there. */
export function useRecord<T>(
  path: string,
  fields: Fields = {},
  { isPost, ...options }: StartUpOptions & { isPost?: boolean } = {},
): Ref<T | undefined> {
  const record = ref() as Ref<T | undefined>
  useStartUp((ok, fail) => {
    const ask = isPost ? P : G
    return ask<T>(
      path,
      { ...fields },
      ({ result }) => {
        record.value = result
        ok()
      },
      fail,
    )
  }, options)
  return record
}
