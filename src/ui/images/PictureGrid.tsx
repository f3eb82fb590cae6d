import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../controls/NetworkImageView'
import styles from './PictureGrid.module.css'
import { showImages } from './showImages'

interface PictureButtonsProps {
  /** Paths of the back end. */
  images: readonly string[]
  /** How many of them are there to be tapped. */
  count?: number
  small?: boolean
}

/** Pictures that belong together, each as large as its place. A tap shows it among all of them. */
export const PictureButtons = ({ images, count, small }: PictureButtonsProps) =>
  images.slice(0, count).map((path, at) => (
    <button
      key={at}
      type="button"
      aria-label={`图片${at + 1}，共${images.length}张`}
      onClick={() => showImages({ images, start: at })}
    >
      <NetworkImageView src={fullImageUrl(path, { small })} width="100%" height="100%" />
    </button>
  ))

/** The same side by side, three in a row. */
export const PictureGrid = (props: Pick<PictureButtonsProps, 'images' | 'count'>) => (
  <div className={styles.grid}>
    <PictureButtons {...props} small />
  </div>
)
