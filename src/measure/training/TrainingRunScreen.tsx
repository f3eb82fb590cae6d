import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import type { TrainingArgs } from '../pages'

class TrainingRunScreenModel extends PageModel<TrainingArgs, number> {}

function TrainingRunScreen({ model }: { model: TrainingRunScreenModel }) {
  return (
    <PageFrame title="吸气训练" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(TrainingRunScreenModel, TrainingRunScreen)
