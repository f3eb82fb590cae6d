import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import type { DiaryPart } from './DiaryPart'
import styles from './LoadState.module.css'

/** Stands in a card as long as not all of it is there, or what is there may be outdated. Then it offers another try. */
export function LoadState({ parts }: { parts: readonly DiaryPart<unknown>[] }) {
  const isMissing = parts.some(({ record }) => record === undefined)
  const failed = parts.filter(({ viewState }) => viewState === 'error')
  const retry = () => {
    for (const part of failed) part.load()
  }
  if (failed.length)
    return (
      <button type="button" className={styles.failure} onClick={retry}>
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
