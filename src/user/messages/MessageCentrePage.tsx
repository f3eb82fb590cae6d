import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { MessageCentreModel } from './MessageCentreModel'

function MessageCentrePage({ model }: { model: MessageCentreModel }) {
  return (
    <PageFrame title="消息" onBack={() => model.back()}>
      placeholder
    </PageFrame>
  )
}

export default pageModule(MessageCentreModel, MessageCentrePage)
