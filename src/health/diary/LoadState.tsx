import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import type { DiaryPart } from './DiaryPart'
import styles from './LoadState.module.css'

interface LoadStateProps {
  parts: readonly DiaryPart<unknown>[]
  onRetry: () => void
}

/** Stands in a card as long as not all of it is there, or what is there may be outdated. Then it offers another try. */
export function LoadState({ parts, onRetry }: LoadStateProps) {
  const isMissing = parts.some(({ record }) => record === undefined)
  if (parts.some(({ viewStateError }) => viewStateError))
    return (
      <button type="button" className={styles.failure} onClick={onRetry}>
        {isMissing ? '加载失败，重试' : '更新失败，重试'}
      </button>
    )
  if (!isMissing) return null
  return (
    <div className={styles.loading} role="status" aria-label="加载中">
      <LoadingSpinner size={32} />
    </div>
  )
}
