import { reactive } from 'vue'
import { uploadImg } from '@/common/utils/pictureUpload'
import { alert } from '@/common/utils/util'
import { getErrand, whenInView } from '@/kit/errand'

/** A picture that a member adds to a form; it is on its way as soon as it is chosen. */
export interface FormPicture {
  /** Absent where the server had it before. */
  file?: File
  /** What the phone can show before the server has it. */
  preview: string
  state: 'running' | 'failed' | 'there'
  url: string
  sent?: Promise<void>
}

export function addPicture(file: File): FormPicture {
  const picture = reactive<FormPicture>({ file, preview: URL.createObjectURL(file), state: 'running', url: '' })
  sendPicture(picture)
  return picture
}

export const addStored = (url: string): FormPicture => ({ preview: url, url, state: 'there' })

export function sendPicture(picture: FormPicture) {
  picture.state = 'running'
  picture.sent = uploadImg(
    picture.file!,
    (url) => Object.assign(picture, { url, state: 'there' }),
    () => (picture.state = 'failed'),
  )
}

/** The addresses, once all have arrived. Nothing where one failed: the member has been told. */
export async function collectAddresses(pictures: FormPicture[]): Promise<string[] | undefined> {
  const { screen } = getErrand()
  while (pictures.some(({ state }) => state === 'running')) await Promise.all(pictures.map(({ sent }) => sent))
  if (pictures.every(({ state }) => state === 'there')) return pictures.map(({ url }) => url)
  void whenInView(() => alert('有图片上传失败，请点击重试或删除'), screen)
  return undefined
}
