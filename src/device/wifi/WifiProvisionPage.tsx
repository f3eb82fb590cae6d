import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

function WifiProvisionPage({ model }: { model: PageModel<{ ssid: string; password: string }> }) {
  return (
    <PageFrame title="设备添加中" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(PageModel<{ ssid: string; password: string }>, WifiProvisionPage)
