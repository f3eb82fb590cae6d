import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class BorgResultPageModel extends PageModel<{ score: number }> {}

function BorgResultPage({ model }: { model: BorgResultPageModel }) {
  return (
    <PageFrame title="" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(BorgResultPageModel, BorgResultPage)
