import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { RealNameAuthModel } from './RealNameAuthModel'

function RealNameAuthPage({ model }: { model: RealNameAuthModel }) {
  return (
    <PageFrame title="实名认证" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(RealNameAuthModel, RealNameAuthPage)
