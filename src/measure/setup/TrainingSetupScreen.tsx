import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class TrainingSetupScreenModel extends PageModel<{ purpose: 'train' | 'bird' }> {}

function TrainingSetupScreen({ model }: { model: TrainingSetupScreenModel }) {
  return (
    <PageFrame title="呼吸训练" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(TrainingSetupScreenModel, TrainingSetupScreen)
