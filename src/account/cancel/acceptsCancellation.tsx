import { showAppDialog } from '../../ui/overlays/appDialog'
import { phrases } from '../../ui/phrases'
import styles from './cancel.module.css'

/** Asks once more. To go on is the lesser button, and closing the dialog in any other way keeps the account. */
export async function acceptsCancellation(account: string): Promise<boolean> {
  let sure = false
  const dialog = showAppDialog({
    content: (
      <div className={styles.question}>
        <p className={styles.strong}>{phrases('您当前要注销的账号为')}</p>
        <p className={styles.account}>{account}</p>
        <p>账号注销后，账号的数据清空且不可恢复，请谨慎操作</p>
        <p>账号预计在7天内注销完成，在注销期间，账号会进入冻结期，将无法使用账号关联的功能</p>
      </div>
    ),
    buttonMode: 2,
    confirmText: '我再想想',
    cancelText: '已知晓并注销',
    onCancel: (open) => {
      sure = true
      open.close()
    },
  })
  await dialog.closed
  return sure
}
