import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

function DeviceSettingsPage({ model }: { model: PageModel }) {
  return (
    <PageFrame title="设置" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule<void, void, PageModel>(PageModel, DeviceSettingsPage)
