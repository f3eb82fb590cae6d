import { pageModule } from '../../navigation/Page'
import { useModel } from '../../ui/useModel'
import { ChatView } from '../chat'
import { ServiceBars } from '../paidServices/ServiceBars'
import { ServiceButton } from '../paidServices/ServiceButton'
import { ServiceChatModel } from './ServiceChatModel'
import { ServiceMessageItem } from './ServiceMessageItem'

function ServiceChatView({ model }: { model: ServiceChatModel }) {
  const { kind, service, args } = useModel(model)
  // While the patient may not write, the service tells what to do first.
  const closed = service?.mayTalk ? undefined : service
  return (
    <ChatView
      model={model}
      title={kind.title}
      actions={
        service ? (
          <button type="button" onClick={() => service.complain()}>
            咨询客服
          </button>
        ) : (
          args.kind === 'platform' && (
            <button type="button" onClick={() => model.showOfficialWechat()}>
              加官方微信
            </button>
          )
        )
      }
      above={service && <ServiceBars service={service} />}
      empty={
        closed
          ? `您还未咨询过任何问题\n${closed.state.hint}`
          : `请描述您的问题，${service ? '顾问' : '客服'}会在这里回复您`
      }
      ending={closed && <ServiceButton service={closed} />}
      renderCard={(message) => <ServiceMessageItem cards={model.cards} message={message} />}
    />
  )
}

export default pageModule(ServiceChatModel, ServiceChatView)
