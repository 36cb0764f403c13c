import { getErrand } from './errand'
import { getShell } from './host'
import { download } from './request'

const chooseFiles = (accept: string, count: number, withCamera = false) =>
  new Promise<File[]>((resolve) => {
    const { screen } = getErrand()
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = accept
    input.multiple = count > 1
    if (withCamera) input.capture = 'environment'
    const answer = (files: File[]) => {
      input.remove()
      resolve(files)
    }
    input.onchange = () => {
      if (screen) screen.isFilledIn = true
      answer([...(input.files ?? [])].slice(0, count))
    }
    input.oncancel = () => answer([])
    // In the page: an iPhone clears away one that stands nowhere while the member is choosing. Older phones don't tell
    // of a change of mind: the next one clears up.
    document.querySelector('body > [type=file]')?.remove()
    input.hidden = true
    document.body.append(input)
    input.click()
  })

/** Lets the member pick pictures; an empty list when they changed their mind. */
export const choosePictures = (count = 1) => chooseFiles('image/*', count)
/** The phone offers its camera, too. */
export const chooseVideo = async () => (await chooseFiles('video/*', 1))[0]
/** Films with the phone's own camera app. */
export const captureVideo = async () => (await chooseFiles('video/*', 1, true))[0]

const longestEdge = 1600
const smallEnough = 300_000

/** A phone's photo weighs several megabytes; most places that take pictures refuse more than one. */
export async function compress(file: File): Promise<File> {
  if (file.size <= smallEnough || file.type === 'image/gif') return file
  try {
    const picture = await createImageBitmap(file)
    const scale = Math.min(1, longestEdge / Math.max(picture.width, picture.height))
    const canvas = document.createElement('canvas')
    canvas.width = Math.round(picture.width * scale)
    canvas.height = Math.round(picture.height * scale)
    const context = canvas.getContext('2d')!
    context.fillStyle = 'white' // what was transparent would turn black
    context.fillRect(0, 0, canvas.width, canvas.height)
    context.drawImage(picture, 0, 0, canvas.width, canvas.height)
    const smaller = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/jpeg', 0.8))
    return smaller ? new File([smaller], file.name.replace(/\.\w+$/, '.jpg'), { type: 'image/jpeg' }) : file
  } catch {
    return file // not a picture that this phone can read: the server decides
  }
}

/** How a photo lies in its file, as its camera has noted it there (Exif): 1 where nothing is noted. */
async function getOrientation(photo: Blob): Promise<number> {
  const view = new DataView(await photo.slice(0, 65_536).arrayBuffer())
  try {
    for (let at = 2; view.getUint8(at) === 0xff; at += 2 + view.getUint16(at + 2)) {
      if (view.getUint32(at + 4) !== 0x45786966) continue
      const tiff = at + 10
      const isLittle = view.getUint16(tiff) === 0x4949
      let entry = tiff + view.getUint32(tiff + 4, isLittle) + 2
      for (let left = view.getUint16(entry - 2, isLittle); left--; entry += 12)
        if (view.getUint16(entry, isLittle) === 0x112) return view.getUint16(entry + 8, isLittle)
    }
  } catch {
    // it ends before any note
  }
  return 1
}

/** Upright, and narrowed where its file has it wider than `widest`. Browsers turn a photo as they read it. */
export async function drawUpright(photo: Blob, widest: number): Promise<string> {
  const picture = await createImageBitmap(photo)
  const isOnItsSide = (await getOrientation(photo)) > 4
  const scale = Math.min(1, widest / (isOnItsSide ? picture.height : picture.width))
  const canvas = document.createElement('canvas')
  canvas.width = Math.floor(picture.width * scale)
  canvas.height = Math.floor(picture.height * scale)
  canvas.getContext('2d')!.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas.toDataURL('image/jpeg', 1)
}

/** The bytes as Base64, without the prefix that would make them an address. */
export const toBase64 = (file: Blob) =>
  new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '')
    reader.onerror = () => reject(reader.error ?? new Error())
    reader.readAsDataURL(file)
  })

export async function previewPictures(urls: string[], current = 0) {
  const { showImagePreview } = await import('./imagePreview')
  showImagePreview({ images: urls, startPosition: current })
}

/** Keeps a picture in the phone's album, or as a file where there is none. Nothing when it can't be had or kept. */
export async function savePicture(url: string): Promise<'album' | 'file' | undefined> {
  if (!/^(https?|data|blob):/.test(new URL(url, location.href).href)) return undefined
  try {
    const { status, file } = await download(url)
    const ending = /^image\/.*?(\w+)(\+|$)/.exec(file.type)?.[1]
    if (status !== 200 || !ending) return undefined
    if (window.phoneShell?.saveToAlbum) {
      await getShell().saveToAlbum(file)
      return 'album'
    }
    const link = document.createElement('a')
    link.href = URL.createObjectURL(file)
    link.download = `${Date.now()}.${ending}`
    link.click()
    return 'file'
  } catch {
    return undefined
  }
}
