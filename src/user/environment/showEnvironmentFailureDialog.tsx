import { exitApp } from '../../navigation/exitApp'
import { BaseModel } from '../../ui/BaseModel'
import { showModalDialog } from '../../ui/overlays/overlay'
import { useModel } from '../../ui/useModel'
import styles from './showEnvironmentFailureDialog.module.css'

export function showEnvironmentFailureDialog(page: 'home' | 'login') {
  const countdown = new Countdown()
  const title = page === 'home' ? '温馨提示' : '温馨提醒:'
  showModalDialog(() => <FailureDialog title={title} countdown={countdown} />, {
    allowBack: false,
    barrierDismissible: false,
  })
}

class Countdown extends BaseModel {
  seconds = 10

  constructor() {
    super()
    this.countDown(this.seconds, (left) => {
      this.seconds = left
      this.notify()
      if (left === 0) this.exit()
    })
  }

  readonly exit = () => {
    this.dispose()
    exitApp()
  }
}

function FailureDialog({ title, countdown }: { title: string; countdown: Countdown }) {
  const { seconds, exit } = useModel(countdown)
  return (
    <div className={styles.failure} role="alertdialog" aria-label={title}>
      <h2>{title}</h2>
      <p>
        当前设备不满足运行环境要求!
        <br />
        请使用符合说明书规定的典型运行环境安装本软件。
      </p>
      <button type="button" onClick={exit}>
        退出 ({seconds}s)
      </button>
    </div>
  )
}
