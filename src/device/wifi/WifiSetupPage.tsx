import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

function WifiSetupPage({ model }: { model: PageModel }) {
  return (
    <PageFrame title="连接设备" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule<void, void, PageModel>(PageModel, WifiSetupPage)
