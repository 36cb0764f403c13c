import { reactive } from 'vue'
import { getErrand, whenInView } from '@/kit/errand'
import { drawUpright } from '@/kit/pictures'
import { download } from '@/kit/request'
import { transferVideo, type UploadCredential } from '@/kit/videoTransfer'
import { P } from './ajax'
import { alert, showWarn } from './util'

/** A film on its way to the cloud service. It goes on whatever becomes of its screen. */
export interface VideoUpload {
  /** Absent where the film was there before. */
  file?: File
  state: 'running' | 'failed' | 'there'
  /** Under which the film is kept: known as soon as the server has made room for it. */
  videoId: string
  sent?: Promise<void>
}

const settings = {
  account: import.meta.env.VITE_VIDEO_ACCOUNT ?? '',
  retries: 3,
  interval: 2,
  params: JSON.stringify({ Vod: {} }),
}

export function uploadVideo(file: File): VideoUpload {
  const upload = reactive<VideoUpload>({ file, state: 'running', videoId: '' })
  sendVideo(upload)
  return upload
}

/** Also once more, after a failure: each try has a credential of its own. */
export function sendVideo(upload: VideoUpload) {
  upload.state = 'running'
  upload.sent = send(upload)
}

async function send(upload: VideoUpload) {
  let credential: UploadCredential | undefined
  await P<UploadCredential>('/dianbo/dianbo/upload', {}, ({ result }) => {
    credential = result
    upload.videoId = result.VideoId
  })
  try {
    if (!credential) throw new Error('no credential')
    await transferVideo(upload.file!, credential, settings)
    upload.state = 'there'
  } catch {
    upload.state = 'failed'
    upload.videoId = ''
    if (credential) showWarn('上传失败') // otherwise the server has said why
  }
}

/** The film's id, once it has arrived. Nothing where it failed: the member has been told. */
export async function collectVideo(upload: VideoUpload): Promise<string | undefined> {
  const { screen } = getErrand()
  while (upload.state === 'running') await upload.sent
  if (upload.state === 'there') return upload.videoId
  void whenInView(() => alert('有视频上传失败，请点击重试或删除'), screen)
  return undefined
}

/** A photo as JPEG data, upright and small enough to send. Nothing comes of one that can't be read. */
export async function fixImageOrientation({
  url = '',
  success,
}: {
  url?: string
  success?: (data?: string) => void
}): Promise<void> {
  if (!url) return success?.()
  try {
    const { file } = await download(url)
    const data = await drawUpright(file, 500)
    success?.(data)
  } catch {
    // the caller keeps what it has
  }
}
