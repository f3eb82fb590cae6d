import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { OfficialAccountModel } from './OfficialAccountModel'

function OfficialAccountPage({ model }: { model: OfficialAccountModel }) {
  return (
    <PageFrame title="公众号" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(OfficialAccountModel, OfficialAccountPage)
