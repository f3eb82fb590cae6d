import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton, BorderedButton } from '../../../ui/controls/buttons'
import { phrases } from '../../../ui/phrases'
import { InhalerChecklistModel } from './InhalerChecklistModel'
import styles from './InhalerChecklistScreen.module.css'

function InhalerChecklistScreen({ model }: { model: InhalerChecklistModel }) {
  return (
    <PageFrame
      title="检查单"
      onBack={() => model.back()}
      footer={
        <div className={styles.actions}>
          <BorderedButton style={{ color: 'var(--text-grey)' }} onClick={() => model.back()}>
            修改
          </BorderedButton>
          <AppButton onClick={() => model.begin()}>开始评估</AppButton>
        </div>
      }
    >
      <div className={styles.page}>
        <h2>已选吸入给药装置</h2>
        <ol className={styles.inhalers}>
          {model.args.inhalers.map(({ name, medicine }) => (
            <li key={name} className={styles.inhaler}>
              <strong>{phrases(name)}</strong>
              {phrases(medicine)}
            </li>
          ))}
        </ol>
      </div>
    </PageFrame>
  )
}

export default pageModule(InhalerChecklistModel, InhalerChecklistScreen)
