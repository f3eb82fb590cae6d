import type { ReactElement } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { Carousel } from '../../ui/images/Carousel'
import styles from './GoodsPictures.module.css'

interface GoodsPicturesProps {
  paths: readonly string[]
  /** Comes before them. */
  first?: (cover: ReactElement) => ReactElement
}

/** All pictures of goods, each as wide as the page. Without any there's nothing. */
export function GoodsPictures({ paths, first }: GoodsPicturesProps) {
  if (!paths.length) return null
  const pictures = paths.map((path, at) => (
    <NetworkImageView
      key={at}
      src={path && fullImageUrl(path)}
      alt={`商品图片${at + 1}`}
      width="100%"
      height="100%"
    />
  ))
  return (
    <div className={styles.pictures}>
      <Carousel label="商品图片" isCounted>
        {first ? [first(pictures[0]!), ...pictures] : pictures}
      </Carousel>
    </div>
  )
}
