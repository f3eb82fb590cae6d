import { ImageOff } from 'lucide-react'
import { type CSSProperties, useState } from 'react'
import styles from './NetworkImageView.module.css'

interface NetworkImageViewProps {
  /** A full address; paths of the back end go through `fullImageUrl` first. */
  src: string
  /** What it shows; empty for pictures that only decorate. */
  alt?: string
  width?: string
  height?: string
  fit?: CSSProperties['objectFit']
  radius?: string
  placeholder?: boolean
  onFail?: () => void
}

/** A picture from the network, with something to look at while it loads and when it's missing. */
export function NetworkImageView(props: NetworkImageViewProps) {
  // A new address starts anew.
  return <LoadingImage key={props.src} {...props} />
}

function LoadingImage({
  src,
  alt = '',
  width,
  height,
  fit = 'cover',
  radius,
  placeholder = true,
  onFail,
}: NetworkImageViewProps) {
  // Without an address the browser neither loads anything nor fails.
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>(src ? 'loading' : 'failed')
  return (
    <span
      className={styles.box}
      data-state={state}
      data-placeholder={placeholder}
      style={{ width, height, borderRadius: radius }}
    >
      {state === 'failed' ? (
        <ImageOff size={24} role="img" aria-label={alt || '图片加载失败'} />
      ) : (
        <img
          src={src}
          alt={alt}
          loading="lazy"
          style={{ objectFit: fit }}
          onLoad={() => setState('shown')}
          onError={() => {
            setState('failed')
            onFail?.()
          }}
        />
      )}
    </span>
  )
}
