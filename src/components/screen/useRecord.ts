import { ref, watch, type Ref } from 'vue'
import { G, P, type Fields, type Quiet, type Settled } from '@/common/utils/ajax'
import { useStartUp, type Ok, type Refuse, type StartUpOptions } from './useStartUp'

/** Absent until its first answer; the function asks for it, as often as wanted, and ends with the answer. */
type ServerRecord<T> = [record: Ref<T | undefined>, load: (ok?: Ok, fail?: Refuse, quiet?: Quiet) => Settled]

interface RecordOptions<T> {
  isPost?: boolean
  /** What a new record changes beside itself. */
  taken?: (record: T, msg: string) => unknown
}

/**
 * For a start that asks for more than this record; `useRecord` serves all others. An answer is dropped once a newer one
 * has come, or when the member has changed the record since it was asked for.
 */
export function serverRecord<T>(
  path: string,
  fields: Fields = {},
  { isPost, taken }: RecordOptions<T> = {},
): ServerRecord<T> {
  const record = ref() as Ref<T | undefined>
  let asked = 0
  let settled = 0
  watch(record, () => (settled = asked), { deep: true, flush: 'sync' })

  const load = (ok?: Ok, fail?: Refuse, quiet?: Quiet) => {
    const question = ++asked
    return (isPost ? P : G)<T>(
      path,
      { ...fields },
      ({ result, msg }) => {
        if (question > settled) {
          record.value = result
          taken?.(result, msg)
          settled = question
        }
        ok?.()
      },
      fail,
      quiet,
    )
  }
  return [record, load]
}

/**
 * The start of a screen that shows one record of the server; within `<Container>` it is there.
 *
 *   const { id } = useScreen().query
 *   const [card, loadCard] = useRecord<{ name: string }>('/openapi/…', { id })
 */
export function useRecord<T>(path: string, fields?: Fields, options: RecordOptions<T> & StartUpOptions = {}) {
  const [record, load] = serverRecord<T>(path, fields, options)
  useStartUp(load, options)
  return [record, load] as ServerRecord<T>
}
