import { WebFrame } from '../../media/web'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PriceBar } from '../../payment'
import { OutlinePillButton } from '../../ui/controls/buttons'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { AdviserServiceEntryModel } from './AdviserServiceEntryModel'

const titles = { healthAdvice: '健康咨询服务', reportReading: '报告解读服务' }

function AdviserServiceEntryPage({ model }: { model: AdviserServiceEntryModel }) {
  const { viewState, url, args } = useModel(model)
  const title = titles[args.kind]
  return (
    <PageFrame
      title={title}
      onBack={() => model.back()}
      footer={viewState === 'idle' && <PriceBar button="立即购买" onClick={() => model.showOffers()} />}
      ownScroll
    >
      <ViewStateBody
        model={model}
        onRetry={() => model.load()}
        empty={
          <EmptyView
            message="此顾问暂未开通任何服务"
            button={
              <OutlinePillButton onClick={() => model.searchOthers()}>搜索其他顾问服务</OutlinePillButton>
            }
          />
        }
      >
        {() => <WebFrame url={url} title={title} />}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(AdviserServiceEntryModel, AdviserServiceEntryPage)
