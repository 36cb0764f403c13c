import { globalData } from '@/App'
import { upload } from '@/kit/request'

interface UploadAnswer {
  files?: { url: string }[]
}

// The same picture, chosen again, keeps its address: it needn't be sent again, and what is sent with it stays the same.
const sent = new Map<string, Promise<string | undefined>>()

/** The same for the same bytes; empty on pages without an encrypted connection, which can't tell. */
async function getPrint(picture: File): Promise<string> {
  const digest = await crypto.subtle?.digest('SHA-256', await picture.arrayBuffer())
  return digest ? new Uint8Array(digest).join() : ''
}

async function send(picture: File): Promise<string | undefined> {
  const url = `${globalData.apiUrl}/upload/index.php`
  const answer = (await upload(url, 'files', picture).catch(() => undefined)) as UploadAnswer | undefined
  return answer?.files?.[0]?.url
}

/** Hands over the picture's address; a failure reaches the caller, who takes its indicator down and says so. */
export async function uploadImg(file: File, callback: (url: string) => void, fail: () => void): Promise<void> {
  const { compress } = await import('@/kit/pictures')
  const picture = await compress(file)
  const print = await getPrint(picture)
  const answer = sent.get(print) ?? send(picture)
  if (print) sent.set(print, answer)
  const url = await answer
  if (url) return callback(url)
  sent.delete(print)
  fail()
}

/** Uploads side by side; the addresses come in the order of the files, once all have arrived. */
export async function uploadImgList(
  files: File[],
  callback: (urls: string[]) => void,
  fail: () => void,
): Promise<void> {
  const urls = await Promise.all(
    files.map((file) => new Promise<string>((resolve) => void uploadImg(file, resolve, () => resolve('')))),
  )
  if (urls.every(Boolean)) callback(urls)
  else fail()
}
