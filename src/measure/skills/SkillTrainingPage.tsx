import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class SkillTrainingPageModel extends PageModel<{ gameRecordId: number }> {}

function SkillTrainingPage({ model }: { model: SkillTrainingPageModel }) {
  return (
    <PageFrame title="" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(SkillTrainingPageModel, SkillTrainingPage)
