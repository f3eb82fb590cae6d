import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

function DeviceBindPage({ model }: { model: PageModel }) {
  return (
    <PageFrame title="设备绑定" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule<void, void, PageModel>(PageModel, DeviceBindPage)
