import { fullImageUrl } from '../../../api/imageUrl'
import { localTime } from '../../../platform/dates'
import { NetworkImageView } from '../../../ui/controls/NetworkImageView'
import { showImages } from '../../../ui/images/showImages'
import type { PrescriptionPhoto } from './actionPlanRecords'
import styles from './PrescriptionPhotoCell.module.css'

/** One of several photos with its time. A tap shows it large, and the others beside it. */
export function PrescriptionPhotoCell({ photos, at }: { photos: readonly PrescriptionPhoto[]; at: number }) {
  const { image, create_time } = photos[at]!
  return (
    <button
      type="button"
      className={styles.cell}
      onClick={() => showImages({ images: photos.map((photo) => photo.image), start: at })}
    >
      <NetworkImageView src={fullImageUrl(image)} alt="处方照片" width="100%" height="100%" />
      <time>
        {localTime(new Date(create_time * 1000))
          .split(' ')
          .map((part) => (
            <span key={part}>{part} </span>
          ))}
      </time>
    </button>
  )
}
