import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { InhalationView } from './InhalationView'
import { InhalerTrainingModel } from './InhalerTrainingModel'

function InhalerTrainingScreen({ model }: { model: InhalerTrainingModel }) {
  return (
    <PageFrame title="吸入给药训练" onBack={() => model.back()}>
      <InhalationView model={model} />
    </PageFrame>
  )
}

export default pageModule(InhalerTrainingModel, InhalerTrainingScreen)
