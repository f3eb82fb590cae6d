import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class TrainingMethodChooserPageModel extends PageModel {}

function TrainingMethodChooserPage({ model }: { model: TrainingMethodChooserPageModel }) {
  return (
    <PageFrame title="呼吸训练" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(TrainingMethodChooserPageModel, TrainingMethodChooserPage)
