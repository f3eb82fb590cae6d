import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

export default pageModule<any, any, PageModel<any, any>>(PageModel, ({ model }) => (
  <PageFrame title="" onBack={model.close}>
    {null}
  </PageFrame>
))
