import { RefreshCw } from 'lucide-react'
import { withOwnKeys } from '../../ui/lists/LongList'
import { useModel } from '../../ui/useModel'
import { ActivityRow } from './ActivityRow'
import styles from './TribeNotices.module.css'
import type { TribePageModel } from './TribePageModel'

/** What is ahead in a tribe. */
export function TribeNotices({ model }: { model: TribePageModel }) {
  const { items, viewState, footer } = useModel(model.notices)
  // Those that couldn't be loaded can still be asked for.
  if (items.length === 0 && viewState !== 'error') return null
  return (
    <section className={styles.notices}>
      <header>
        <h2>公告</h2>
        <button type="button" disabled={footer === 'loading'} onClick={() => model.renewNotices()}>
          <RefreshCw size={16} aria-hidden /> 刷新获取公告
        </button>
      </header>
      {withOwnKeys(items.map((activity) => <ActivityRow key={activity.id} activity={activity} />))}
    </section>
  )
}
