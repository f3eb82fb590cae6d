import { askUser } from '../../../ui/overlays/appDialog'
import { phrases } from '../../../ui/phrases'
import styles from './acceptsSafetyNotice.module.css'

/** Who has one of them mustn't exercise. */
const contraindications = [
  '不稳定型心绞痛或心率失常',
  '不稳定的骨折',
  '对他人构成危险且无隔离设施的传染病',
  '有自我伤害或伤害他人风险的不稳定的精神疾病',
  '严重的认知障碍',
  '进行性神经肌肉疾病',
  '无法纠正的重度贫血',
  '无法改善的严重视力障碍',
]

/** Asks before an exercise whether anything speaks against it. */
export const acceptsSafetyNotice = () =>
  askUser({
    title: '安全须知',
    content: (
      <div className={styles.notice}>
        <p>在您进行训练之前，请先确认自身是否有以下呼吸康复禁忌证：</p>
        <ul>
          {contraindications.map((name) => (
            <li key={name}>{phrases(name)}</li>
          ))}
        </ul>
      </div>
    ),
    cancelText: '有，退出训练',
    confirmText: '无，开始训练',
    allowBack: false,
    barrierDismissible: false,
  })
