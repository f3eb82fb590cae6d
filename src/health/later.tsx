import { PageModel, pageModule } from '../app/navigation/Page'
import { PageFrame } from '../app/navigation/PageFrame'
import { StateView } from '../ui/states/StateViews'

/** Stands for the pages that are still being built. Nothing in the app leads to it. */
// biome-ignore lint/suspicious/noExplicitAny: it stands for any page
class LaterModel extends PageModel<any, any> {}

const LaterPage = ({ model }: { model: LaterModel }) => (
  <PageFrame title="" onBack={() => model.back()}>
    <StateView message="敬请期待" />
  </PageFrame>
)

export default pageModule(LaterModel, LaterPage)
