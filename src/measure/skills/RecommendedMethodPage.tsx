import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class RecommendedMethodPageModel extends PageModel {}

function RecommendedMethodPage({ model }: { model: RecommendedMethodPageModel }) {
  return (
    <PageFrame title="" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(RecommendedMethodPageModel, RecommendedMethodPage)
