import { useSyncExternalStore } from 'react'
import { updateReady } from '../../platform/offline/appUpdate'
import { startUpdate } from '../../user/my/startUpdate'
import styles from './UpdateNotice.module.css'

/** Appears when a newer version of the app waits; only here, so that it never interrupts a measurement. */
export function UpdateNotice() {
  const ready = useSyncExternalStore(updateReady.subscribe, updateReady.current)
  if (!ready) return null
  return (
    <button type="button" className={styles.notice} onClick={startUpdate}>
      新版本已就绪，点击更新
    </button>
  )
}
