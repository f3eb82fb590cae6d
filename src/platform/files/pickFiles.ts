/**
 * Lets the user choose files, or take one picture with the camera; answers none when they think better of it. The
 * browser opens its chooser only shortly after a tap.
 */
export function pickFiles({ accept = 'image/*', multiple = false, camera = false } = {}): Promise<File[]> {
  const input = document.createElement('input')
  input.type = 'file'
  input.accept = accept
  input.multiple = multiple
  if (camera) input.capture = 'environment'
  return new Promise((resolve) => {
    input.onchange = () => resolve([...(input.files ?? [])])
    input.oncancel = () => resolve([])
    input.click()
  })
}

/** One picture, taken now or chosen from those on the phone. */
export async function pickImage(source: 'camera' | 'gallery'): Promise<File | undefined> {
  return (await pickFiles({ camera: source === 'camera' }))[0]
}
