import { fullImageUrl } from '../../api/imageUrl'
import { knownText } from '../texts/knownText'
import { NetworkImageView } from './NetworkImageView'

interface AvatarProps {
  /** A path of the back end or a full address. Without one it's the default portrait. */
  picture?: string | null
  size: string
  /** Loads the small variant that lies beside each picture. */
  small?: boolean
  radius?: string
}

/** Who somebody is, as a small picture beside their name. */
export function Avatar({ picture, size, small, radius = '50%' }: AvatarProps) {
  // The back end may hold a mere sign in place of a path.
  const path = knownText(picture)
  return (
    <NetworkImageView
      src={fullImageUrl(path && path.length > 1 ? path : undefined, { small })}
      width={size}
      height={size}
      radius={radius}
    />
  )
}
