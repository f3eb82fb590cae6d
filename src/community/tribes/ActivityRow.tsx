import { openPage } from '../../navigation/navigator'
import { SlimButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { bookActivity } from '../content/actions'
import type { ContentActivity } from '../content/ContentActivity'
import { NoticeDetailPage } from '../pages'
import styles from './ActivityRow.module.css'

/** By the "type" of an activity. */
const kinds: Record<number, string> = {
  1: '讲座',
  2: '坐诊',
  3: '交流',
  4: '直播',
  5: '义诊',
  7: '交流会',
}

const OPEN = 1

/** Something that a tribe does together, in a list. As long as it's open the user can take part. */
export function ActivityRow({ activity }: { activity: ContentActivity }) {
  const { id, type = 0, title, content, state, is_member } = activity
  const name = content?.title ?? title
  return (
    <div className={styles.row}>
      <button
        type="button"
        className={styles.open}
        aria-label={name}
        onClick={() => openPage(NoticeDetailPage, { activityId: id })}
      />
      <b className={styles.kind}>{kinds[type] ?? '其他'}</b>
      <span className={styles.title}>{phrases(name)}</span>
      {state === OPEN && (
        <SlimButton aria-pressed={is_member !== 0} onClick={() => bookActivity(activity)}>
          {is_member === 0 ? '预约' : '已预约'}
        </SlimButton>
      )}
    </div>
  )
}
