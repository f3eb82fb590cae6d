import { Bean } from '../../ui/emblems/Bean'
import { showGameDialog } from '../scene/showGameDialog'
import styles from './showTrialDone.module.css'

interface TrialDone {
  /** 0 where the trial has earned none. */
  beans: number
  onClose: () => void
  onShowTrainers: () => void
}

export function showTrialDone({ beans, onClose, onShowTrainers }: TrialDone) {
  showGameDialog({
    title: '体验完成',
    content: (
      <div className={styles.content}>
        <p>麦克风仅用于体验功能</p>
        {beans > 0 && (
          <p className={styles.reward}>
            <Bean />
            <strong>+{beans}</strong>呼吸豆
          </p>
        )}
        <p>
          使用呼吸训练设备
          <br />
          可获得专业级呼吸数据
        </p>
      </div>
    ),
    buttons: [{ text: '查看专业设备', onClick: onShowTrainers }],
    onClose,
  })
}
