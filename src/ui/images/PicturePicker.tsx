import { ImagePlus, X } from 'lucide-react'
import { useLayoutEffect, useState } from 'react'
import { fullImageUrl } from '../../api/imageUrl'
import { pickFiles } from '../../platform/files/pickFiles'
import { NetworkImageView } from '../controls/NetworkImageView'
import { showToast } from '../overlays/toast'
import styles from './PicturePicker.module.css'
import { showImages } from './showImages'

interface PicturePickerProps<Picture> {
  /** Files of the phone and, where the user goes on with something, paths of the back end. */
  pictures: readonly Picture[]
  onChange: (pictures: (Picture | File)[]) => void
  limit: number
  /** What is chosen here. */
  name?: string
  /** Tells the user of the limit. */
  limitText?: string
  /**
   * A new choice takes the place of the old one instead of adding to it. With "onTap" a tap on any picture chooses anew, and
   * the tile for that only shows while there's none.
   */
  replaces?: boolean | 'onTap'
  /** While there's no picture, the tile is as wide as the grid. */
  wide?: boolean
}

/** A grid of pictures chosen on the phone, with a tile to choose more as long as there's room. */
export function PicturePicker<Picture extends File | string = File>({
  pictures,
  onChange,
  limit,
  name = '上传图片',
  limitText = `(最多${limit}张)`,
  replaces = false,
  wide = false,
}: PicturePickerProps<Picture>) {
  const picksOnTap = replaces === 'onTap'
  const pick = async () => {
    const kept = replaces ? [] : pictures
    const picked = await pickFiles({ multiple: limit - kept.length > 1 })
    if (!picked.length) return
    const all = [...kept, ...picked]
    // The phone's own chooser knows no limit.
    if (all.length > limit) showToast(`最多可上传${limit}张图片`)
    onChange(all.slice(0, limit))
  }
  return (
    <ul className={styles.grid}>
      {pictures.map((picture, at) => (
        <li key={at} className={styles.tile}>
          <button
            type="button"
            className={styles.picture}
            aria-label={`${picksOnTap ? '更换' : '查看'}图片${at + 1}`}
            onClick={picksOnTap ? pick : () => showImages({ images: pictures, start: at })}
          >
            {typeof picture === 'string' ? (
              <NetworkImageView src={fullImageUrl(picture)} width="100%" height="100%" />
            ) : (
              <Thumbnail picture={picture} />
            )}
          </button>
          <button
            type="button"
            className={styles.remove}
            aria-label={`删除图片${at + 1}`}
            onClick={() => onChange(pictures.toSpliced(at, 1))}
          >
            <X size={14} strokeWidth={3} aria-hidden />
          </button>
        </li>
      ))}
      {pictures.length < (picksOnTap ? 1 : limit) && (
        <li className={styles.tile} data-wide={wide && pictures.length === 0}>
          <button type="button" className={styles.add} onClick={pick}>
            <ImagePlus size={28} strokeWidth={1.5} aria-hidden />
            <span>{name}</span>
            <small>{limitText}</small>
          </button>
        </li>
      )}
      {/* A new one after each change catches the second tap on a picture's cross: another tile stands there by then. */}
      <li key={`after ${pictures.length}`} className={styles.guard} aria-hidden />
    </ul>
  )
}

function Thumbnail({ picture }: { picture: File }) {
  const [address, setAddress] = useState('')
  useLayoutEffect(() => {
    const made = URL.createObjectURL(picture)
    setAddress(made)
    return () => URL.revokeObjectURL(made)
  }, [picture])
  return <NetworkImageView src={address} width="100%" height="100%" />
}
