import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { PersonalIntroModel } from './PersonalIntroModel'

function PersonalIntroPage({ model }: { model: PersonalIntroModel }) {
  return (
    <PageFrame title="个人简介" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(PersonalIntroModel, PersonalIntroPage)
