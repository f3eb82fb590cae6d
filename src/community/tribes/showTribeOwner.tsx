import type { TribeInfo } from '../../care'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { knownText } from '../../ui/texts/knownText'
import styles from './showTribeOwner.module.css'

/** Says more of who leads a tribe. */
export function showTribeOwner({ doctor, introduce }: TribeInfo) {
  const { name, nickname = '' } = doctor?.users ?? {}
  const paragraphs = {
    擅长: knownText(doctor?.goodAt),
    介绍: knownText(doctor?.introduction),
    部落介绍: introduce,
  }
  showAppDialog({
    title: `${name || nickname}的介绍`,
    titleStyle: { color: 'var(--link-blue)' },
    showClose: true,
    content: (
      <dl className={styles.paragraphs}>
        {Object.entries(paragraphs).map(([label, text]) => (
          <div key={label}>
            <dt>{label}: </dt>
            <dd>{text}</dd>
          </div>
        ))}
      </dl>
    ),
  })
}
