import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { ScanModel } from './ScanModel'

function ScanPage({ model }: { model: ScanModel }) {
  return (
    <PageFrame title="扫描" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(ScanModel, ScanPage)
