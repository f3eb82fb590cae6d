import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import type { PrescribedVibration } from '../pages'

class VibrationTherapyScreenModel extends PageModel<PrescribedVibration | undefined, number> {}

function VibrationTherapyScreen({ model }: { model: VibrationTherapyScreenModel }) {
  return (
    <PageFrame title="振动正压通气" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(VibrationTherapyScreenModel, VibrationTherapyScreen)
