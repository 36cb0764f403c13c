import type { Code } from '@/App'
import { same } from '@/common/utils/util'
import { collectAddresses, type EvidencePicture } from '@/components/evidence'

/** One question of an event's sign-up form, as the operator has put it together, with the member's answer. */
export interface SignUpField {
  id: Code
  /** One of `fieldTypes`. */
  type: Code
  title: string
  placeholder?: string
  /** What can be chosen. */
  xuanxiang?: string[]
  /** Absent until it is answered, unless the form brings it along. */
  value?: string
  /** Places of the chosen options, in the order in which they were chosen. */
  chosen: number[]
  pictures: EvidencePicture[]
}
export const fieldTypes = { text: 1, longText: 2, date: 3, choice: 4, choices: 5, pictures: 6, video: 7 }

/** What the form brings along is chosen already. Options may hold commas themselves. */
export function getChosen({ value = '', xuanxiang = [] }: Pick<SignUpField, 'value' | 'xuanxiang'>): number[] {
  const placeOf = (index: number) => `,${value},`.indexOf(`,${xuanxiang[index]},`)
  return [...xuanxiang.keys()].filter((index) => placeOf(index) >= 0).sort((a, b) => placeOf(a) - placeOf(b))
}

export function choose(field: SignUpField, index: number) {
  const { type, chosen, xuanxiang = [] } = field
  if (same(type, fieldTypes.choice)) field.chosen = [index]
  else field.chosen = chosen.includes(index) ? chosen.filter((one) => one !== index) : [...chosen, index]
  field.value = field.chosen.map((one) => xuanxiang[one]).join(',')
}

/** The answers by their fields, once all files have arrived; nothing where one failed. */
export async function collectAnswers(fields: SignUpField[]): Promise<Record<string, unknown> | undefined> {
  const answers = await Promise.all(
    fields.map(async ({ id, type, value, pictures }) => {
      const isPictures = same(type, fieldTypes.pictures)
      return [id, isPictures ? await collectAddresses(pictures) : value] as const
    }),
  )
  return Object.fromEntries(answers)
}
