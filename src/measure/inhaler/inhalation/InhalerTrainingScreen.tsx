import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { useModel } from '../../../ui/useModel'
import { FigureCard, InhalationView } from './InhalationView'
import { InhalerTrainingModel } from './InhalerTrainingModel'

function InhalerTrainingScreen({ model }: { model: InhalerTrainingModel }) {
  const { remaining } = useModel(model)
  return (
    <PageFrame title="吸入给药训练" onBack={() => model.back()}>
      <InhalationView model={model} tinted>
        <FigureCard name="剩余次数" value={`${remaining} 次`} />
      </InhalationView>
    </PageFrame>
  )
}

export default pageModule(InhalerTrainingModel, InhalerTrainingScreen)
