import { globalData } from '@/App'
import { upload } from '@/kit/request'

interface UploadAnswer {
  files?: { url: string }[]
}

/** Hands over the picture's new address; a failure reaches the caller, who takes its indicator down and says so. */
export async function uploadImg(file: File, callback: (url: string) => void, fail: () => void): Promise<void> {
  const { compress } = await import('@/kit/pictures')
  const picture = await compress(file)
  const answer = (await upload(`${globalData.apiUrl}/upload/index.php`, 'files', picture).catch(() => undefined)) as
    UploadAnswer | undefined
  const url = answer?.files?.[0]?.url
  if (url) callback(url)
  else fail()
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
