import { notAvailable } from '../app/navigation/notAvailable'
import { PageModel, pageModule } from '../app/navigation/Page'
import { PageFrame } from '../app/navigation/PageFrame'
import { StateView } from '../ui/states/StateViews'

// biome-ignore lint/suspicious/noExplicitAny: it stands for any page that the app doesn't have yet
class LaterModel extends PageModel<any, any> {}

function LaterPage({ model }: { model: LaterModel }) {
  return (
    <PageFrame title="" onBack={() => model.back()}>
      <StateView message={notAvailable} />
    </PageFrame>
  )
}

export default pageModule(LaterModel, LaterPage)
