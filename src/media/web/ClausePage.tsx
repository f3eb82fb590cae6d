import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'

class Model extends PageModel<{ title: string }> {}

export default pageModule(Model, ({ model }: { model: Model }) => (
  <PageFrame title={model.args.title} onBack={model.close}>
    …
  </PageFrame>
)) as never
