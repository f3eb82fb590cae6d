import { CircleAlert } from 'lucide-react'
import { useEffect, useSyncExternalStore } from 'react'
import { layerStack } from '../../ui/layers/LayerStack'
import { playingClip } from '../sound'
import styles from './voice.module.css'

interface VoiceClipProps {
  /** The full address. */
  address: string
  /** How long it is, where that's known. */
  seconds?: number
  /** Stands at the right, as what the user has said. */
  isOwn?: boolean
  /** Stands on a white card, and says in words that it plays. */
  isPost?: boolean
}

/** Something that somebody said. A tap plays it or stops it. */
export function VoiceClip({ address, seconds, isOwn, isPost }: VoiceClipProps) {
  const state = useSyncExternalStore(playingClip.subscribe, () =>
    playingClip.clip === address ? playingClip.state : 'paused',
  )
  // Without its button nobody could stop it.
  useEffect(
    () => () => {
      if (playingClip.clip === address) playingClip.stop()
    },
    [address],
  )
  useEffect(() => {
    if (state === 'playing') return pauseUnderNextPage()
  }, [state])
  const length = seconds === undefined ? isPost && '--' : `${seconds}\`\``
  return (
    <button
      type="button"
      className={styles.clip}
      data-own={isOwn}
      data-post={isPost}
      aria-pressed={state === 'playing'}
      aria-label={seconds === undefined ? '语音消息' : `语音${seconds}秒`}
      style={{ minWidth: `${Math.min(5, 1.6 + 0.1 * (seconds ?? 0))}rem` }}
      onClick={() => (state === 'playing' ? playingClip.stop() : playingClip.play(address))}
    >
      {state === 'failed' ? (
        <>
          <CircleAlert size={20} aria-hidden />
          <span role="alert">播放失败，点击重试</span>
        </>
      ) : (
        <>
          {isPost && state === 'playing' ? '播放中...' : length}
          <SoundWaves />
        </>
      )}
    </button>
  )
}

/** Whoever opens another page wants to read that. */
function pauseUnderNextPage() {
  const { topPage } = layerStack
  return layerStack.subscribe(() => layerStack.topPage !== topPage && playingClip.pause())
}

const SoundWaves = () => (
  <svg className={styles.waves} viewBox="0 0 24 24" aria-hidden>
    <circle cx="5" cy="12" r="2" />
    <path d="M9 7.5a6.4 6.4 0 0 1 0 9" />
    <path d="M13.5 4a11.4 11.4 0 0 1 0 16" />
  </svg>
)
