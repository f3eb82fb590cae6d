import { TriangleAlert } from 'lucide-react'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { config } from '../../platform/config'
import { StateView } from '../../ui/states/StateViews'

function BannedAccountPage({ model }: { model: PageModel }) {
  return (
    <PageFrame title="" background="#fff" onBack={() => model.back()}>
      <StateView
        image={<TriangleAlert size={72} color="var(--app-orange)" aria-hidden />}
        message={`该账号因违反Ombrix用户协议规定，已被封禁！目前无法使用。\n如有问题请联系 ${config.serviceEmail}`}
        buttonText="退出登录"
        onAction={() => model.close()}
      />
    </PageFrame>
  )
}

export default pageModule(PageModel<void, void>, BannedAccountPage)
