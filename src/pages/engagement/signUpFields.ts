import type { Code } from '@/App'
import { collectVideo, type VideoUpload } from '@/common/utils/upload'
import { same } from '@/common/utils/util'
import { collectAddresses, type FormPicture } from '@/components/forms/formPictures'

/** One question of an event's sign-up form, as the operator has put it together. */
export interface FieldRecord {
  id: Code
  /** One of `fieldTypes`. */
  type: Code
  title?: string
  placeholder?: string
  /** What can be chosen. */
  xuanxiang?: string[]
  /** Absent until it is answered, unless the form brings it along. */
  value?: string
}
/** What the member answers with. */
export interface SignUpField extends FieldRecord {
  /** Places of the chosen options, in the order in which they were chosen. */
  chosen: number[]
  pictures: FormPicture[]
  video?: VideoUpload
}
export const fieldTypes = { text: 1, longText: 2, date: 3, choice: 4, choices: 5, pictures: 6, video: 7 }

/** What the form brings along is chosen already. Options may hold commas themselves. */
export function toQuestion(field: FieldRecord): SignUpField {
  const { type, value = '', xuanxiang = [] } = field
  const places = xuanxiang.map((option) => `,${value},`.indexOf(`,${option},`))
  const placeOf = (index: number) => places[index] ?? -1
  const chosen = [...xuanxiang.keys()].filter((index) => placeOf(index) >= 0)
  const video: VideoUpload | undefined =
    value && same(type, fieldTypes.video) ? { state: 'there', videoId: value } : undefined
  return { ...field, chosen: chosen.sort((a, b) => placeOf(a) - placeOf(b)), pictures: [], video }
}

export function choose(field: SignUpField, index: number) {
  const { type, chosen, xuanxiang = [] } = field
  if (same(type, fieldTypes.choice)) field.chosen = [index]
  else field.chosen = chosen.includes(index) ? chosen.filter((one) => one !== index) : [...chosen, index]
  field.value = field.chosen.map((one) => xuanxiang[one]).join(',')
}

/** The answers by their fields, once all files have arrived; nothing where one failed: the member has been told. */
export async function collectAnswers(fields: SignUpField[]): Promise<Record<string, unknown> | undefined> {
  const answers: Record<string, unknown> = {}
  for (const { id, type, value, pictures, video } of fields) {
    answers[id] = value
    if (same(type, fieldTypes.pictures)) {
      answers[id] = await collectAddresses(pictures)
      if (!answers[id]) return undefined
    }
    if (video) {
      answers[id] = await collectVideo(video)
      if (!answers[id]) return undefined
    }
  }
  return answers
}
