import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { MessageListModel } from './MessageListModel'

function MessageListPage({ model }: { model: MessageListModel }) {
  return (
    <PageFrame title="消息" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(MessageListModel, MessageListPage)
