import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton } from '../../../ui/controls/buttons'
import { useModel } from '../../../ui/useModel'
import { InhalationView } from './InhalationView'
import { InhalerAssessmentModel } from './InhalerAssessmentModel'
import styles from './InhalerAssessmentScreen.module.css'

function InhalerAssessmentScreen({ model }: { model: InhalerAssessmentModel }) {
  const { device, viewState } = useModel(model)
  return (
    <PageFrame
      title="吸入给药评估"
      onBack={() => model.back()}
      footer={viewState !== 'busy' && <AppButton onClick={model.goOn}>继续评估</AppButton>}
    >
      <p className={styles.inhaler}>
        <span>装置: {device.name}</span>
        <span>阻力级别: {device.target_load_level}</span>
      </p>
      <InhalationView model={model} />
    </PageFrame>
  )
}

export default pageModule(InhalerAssessmentModel, InhalerAssessmentScreen)
