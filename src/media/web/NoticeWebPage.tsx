import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { WebFrame } from './WebFrame'

class NoticeWebModel extends PageModel<{ url: string; title: string }, true> {}

function NoticeWebPage({ model }: { model: NoticeWebModel }) {
  const { url, title } = model.args
  const button = <AppButton onClick={() => model.close(true)}>知道了</AppButton>
  return (
    <PageFrame title={title} onBack={() => model.back()} footer={button} ownScroll>
      <WebFrame url={url} title={title} />
    </PageFrame>
  )
}

export default pageModule(NoticeWebModel, NoticeWebPage)
