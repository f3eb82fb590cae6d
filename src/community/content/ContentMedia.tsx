import { Play } from 'lucide-react'
import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { PictureButtons } from '../../ui/images/PictureGrid'
import { type CommunityContent, ContentType } from './CommunityContent'
import styles from './ContentMedia.module.css'
import { GoodsCard } from './GoodsCard'
import { videoDurationText } from './times'

/** What an item has to look at: goods, pictures or a video's cover. */
export function ContentMedia({ content }: { content: CommunityContent }) {
  const { goods, type, img } = content
  if (goods) return <GoodsCard goods={goods} author={content.created_by} keepsPlace />
  if (type === ContentType.video) return <VideoCover content={content} />
  if (type !== ContentType.article || img.length === 0) return null
  // Few pictures show the first one alone, many a row of three.
  const count = img.length > 3 ? 3 : 1
  return (
    <div className={count > 1 ? styles.row : styles.single}>
      <PictureButtons images={img} count={count} small />
    </div>
  )
}

function VideoCover({ content: { img, url = '', audio_time } }: { content: CommunityContent }) {
  const duration = videoDurationText(audio_time)
  return (
    <div className={styles.video}>
      <NetworkImageView
        src={img[0] ? fullImageUrl(img[0], { small: true }) : `${url}_cover.jpg`}
        width="100%"
        height="100%"
      />
      <Play className={styles.play} strokeWidth={1.5} aria-hidden />
      {duration && <span className={styles.duration}>{duration}</span>}
    </div>
  )
}

/** Stands beside the text in place of everything else. */
export const CoverPicture = ({ path }: { path: string }) => (
  <NetworkImageView src={fullImageUrl(path, { small: true })} width="1.8rem" height="1.8rem" radius="8px" />
)
