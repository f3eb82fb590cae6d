import { Bean } from '../../ui/emblems/Bean'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { Rays } from './Rays'
import styles from './signInDialogs.module.css'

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
        <p className={styles.beans}>
          +<strong>{beans}</strong> 呼吸豆
        </p>
      </div>
    ),
  })
}

export function showSignInRules() {
  showAppDialog({
    title: '签到规则',
    showClose: true,
    content: (
      <div className={styles.rules}>
        <p>1、用户每天进行签到，完成签到任务，获得呼吸豆奖励，具体呼吸豆奖励，以页面显示发放为准；</p>
        <p>
          2、用户在自然日签到日期中断，下次签到也会记为连续签到，达到连续签到的规则仍可获得连续签到的额外奖励。
        </p>
      </div>
    ),
  })
}
