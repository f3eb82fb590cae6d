import { PageFrame } from '../app/navigation/PageFrame'
import { PageModel, pageModule } from '../app/navigation/Page'

export default pageModule(PageModel, ({ model }) => <PageFrame title="登录" onBack={() => model.close()}>…</PageFrame>)
