import { Bean } from '../../ui/emblems/Bean'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { Rays } from '../shared/Rays'
import styles from './showSignedIn.module.css'

export function showSignedIn({ streak, beans }: { streak: number; beans: number }) {
  showAppDialog({
    title: '签到成功',
    titleStyle: { color: 'var(--text-dark)' },
    showClose: true,
    content: (
      <div className={styles.signed}>
        <p>获得签到呼吸豆，已连续签到{streak}天</p>
        <Rays>
          <Bean size={96} />
        </Rays>
        {/* 0 where nobody could tell. */}
        {beans > 0 && (
          <p className={styles.beans}>
            +<strong>{beans}</strong> 呼吸豆
          </p>
        )}
      </div>
    ),
  })
}
