import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

function FirmwareUpdatePage({ model }: { model: PageModel<import('../pages').Firmware> }) {
  return (
    <PageFrame title="检测升级" onBack={() => model.back()}>
      {null}
    </PageFrame>
  )
}

export default pageModule(PageModel<import('../pages').Firmware>, FirmwareUpdatePage)
