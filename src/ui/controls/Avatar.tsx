import { fullImageUrl } from '../../api/imageUrl'
import { knownText } from '../knownText'
import { NetworkImageView } from './NetworkImageView'

interface AvatarProps {
  /** A path of the back end or a full address. Without one it's the default portrait. */
  picture?: string | null
  size: string
  radius?: string
}

/** Who somebody is, as a small picture beside their name. */
export function Avatar({ picture, size, radius = '50%' }: AvatarProps) {
  const path = knownText(picture)
  return (
    <NetworkImageView
      src={fullImageUrl(path && path.length > 1 ? path : undefined)}
      width={size}
      height={size}
      radius={radius}
    />
  )
}
