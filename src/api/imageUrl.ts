import { config } from '../platform/config'

/**
 * The address of a picture that the back end names by a path, by a full address or not at all; without a name it's
 * the default portrait. `small` asks for the small variant that lies beside each picture.
 */
export function fullImageUrl(picture?: string | null, { small = false } = {}): string {
  if (!picture?.trim()) return `${config.imageHost}images/headers/default_head_image.png`
  const name = small ? smallVariant(picture) : picture
  return picture.includes('http') ? name : config.imageHost + name
}

function smallVariant(picture: string): string {
  const ending = ['.png', '.jpg'].find((candidate) => picture.endsWith(candidate))
  return ending ? `${picture.slice(0, picture.indexOf(ending))}_x${ending}` : `${picture}_x`
}
