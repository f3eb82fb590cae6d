import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

function MyDevicesPage({ model }: { model: PageModel }) {
  return (
    <PageFrame title="已添加设备" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule<void, void, PageModel>(PageModel, MyDevicesPage)
