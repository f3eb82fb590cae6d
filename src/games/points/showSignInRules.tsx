import { showAppDialog } from '../../ui/overlays/appDialog'
import styles from './showSignInRules.module.css'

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
