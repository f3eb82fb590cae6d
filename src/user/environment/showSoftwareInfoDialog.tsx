import { showAppDialog } from '../../ui/overlays/appDialog'
import { registration } from '../about/registration'
import styles from './showSoftwareInfoDialog.module.css'

let softwareInfoShown = false

/** Once in each run of the app, on whichever page comes first. */
export function showSoftwareInfoDialog(page: 'home' | 'login') {
  if (softwareInfoShown) return
  softwareInfoShown = true
  const { name, registrant } = registration()
  showAppDialog({
    title: '软件信息',
    content: (
      <div className={styles.info}>
        <p>软件名称: {name}</p>
        <p>发布版本: 2.0</p>
        <p>注册人名称: {registrant}</p>
      </div>
    ),
    buttonMode: 1,
    confirmText: '确定',
    barrierDismissible: page === 'login',
  })
}
