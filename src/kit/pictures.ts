/** Lets the member pick pictures; an empty list when they changed their mind. */
export function choosePictures(count = 1): Promise<File[]> {
  return new Promise((resolve) => {
    const input = document.createElement('input')
    input.type = 'file'
    input.accept = 'image/*'
    input.multiple = count > 1
    input.onchange = () => resolve([...(input.files ?? [])].slice(0, count))
    input.oncancel = () => resolve([])
    input.click()
  })
}

export async function previewPictures(urls: string[], current = 0) {
  const { showImagePreview } = await import('./imagePreview')
  showImagePreview({ images: urls, startPosition: current })
}
