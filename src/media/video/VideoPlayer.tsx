import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import styles from './VideoPlayer.module.css'

interface VideoPlayerProps {
  address: string
  /** With its sound, a video starts by itself only after a tap. */
  autoPlay?: boolean
  /** Off where the page has its own. */
  controls?: boolean
  /** Called when the video has been played to its end. It then stands at its beginning again. */
  onFinished?: () => void
  ref?: Ref<HTMLVideoElement>
}

/** A video as wide as its place. The browser itself plays it, a single file as well as an m3u8 playlist. */
export function VideoPlayer(props: VideoPlayerProps) {
  const [tries, setTries] = useState(1)
  // Another address starts anew, and so does another try.
  return <LoadingVideo key={`${tries} ${props.address}`} {...props} onRetry={() => setTries(tries + 1)} />
}

/** A video within an article or beside goods, where only m3u8 playlists are played. */
export function M3u8VideoView(props: VideoPlayerProps) {
  if (props.address.endsWith('m3u8')) return <VideoPlayer {...props} />
  return (
    <div className={styles.player}>
      <Notice>视频地址错误</Notice>
    </div>
  )
}

function LoadingVideo({
  address,
  autoPlay,
  controls = true,
  onFinished,
  ref,
  onRetry,
}: VideoPlayerProps & { onRetry: () => void }) {
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading')
  const [isUpright, setUpright] = useState(false)
  const player = useRef<HTMLVideoElement>(null)
  useImperativeHandle(ref, () => player.current!, [])
  useEffect(() => {
    const video = player.current!
    // As long as one has something to play, the browser keeps it, and with it the whole page that it stood on.
    return () => {
      video.removeAttribute('src')
      video.load()
    }
  }, [])
  return (
    <div className={styles.player} data-upright={isUpright}>
      {/* biome-ignore lint/a11y/useMediaCaption: the videos of the back end have none */}
      <video
        ref={player}
        src={address}
        controls={controls && state === 'ready'}
        autoPlay={autoPlay}
        playsInline
        onLoadedMetadata={({ currentTarget }) => {
          setUpright(currentTarget.videoHeight > currentTarget.videoWidth)
          setState('ready')
        }}
        // To save data, Chrome may load nothing before the user plays it.
        onSuspend={() => setState('ready')}
        onError={() => setState('failed')}
        onEnded={({ currentTarget }) => {
          currentTarget.currentTime = 0
          onFinished?.()
        }}
      />
      {state === 'loading' && (
        <Notice>
          <LoadingSpinner size={32} />
          视频加载中
        </Notice>
      )}
      {state === 'failed' && (
        <Notice>
          视频加载失败
          <button type="button" onClick={onRetry}>
            重试
          </button>
        </Notice>
      )}
    </div>
  )
}

const Notice = ({ children }: { children: ReactNode }) => (
  <div className={styles.notice} role="status">
    {children}
  </div>
)
