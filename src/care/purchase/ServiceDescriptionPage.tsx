import { WebFrame } from '../../media/web'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PriceBar } from '../../payment'
import { decimalText } from '../../ui/texts/decimalText'
import { useModel } from '../../ui/useModel'
import { ServiceDescriptionModel } from './ServiceDescriptionModel'

function ServiceDescriptionPage({ model }: { model: ServiceDescriptionModel }) {
  const { service, url, current, args } = useModel(model)
  const title = `${service.name}服务说明`
  const validity =
    args.kind === 'reportReading'
      ? current?.validity_years
      : `${current?.total_int}${current?.total_int_unit ?? ''}`
  return (
    <PageFrame
      title={title}
      onBack={() => model.back()}
      footer={
        current && (
          <PriceBar button="立即购买" onClick={() => model.showOffers()}>
            ￥<strong>{decimalText(current.price)}</strong>起
            <span>
              （{service.name}有效期{validity}）
            </span>
          </PriceBar>
        )
      }
      ownScroll
    >
      <WebFrame url={url} title={title} onLoad={model.onDescription} />
    </PageFrame>
  )
}

export default pageModule(ServiceDescriptionModel, ServiceDescriptionPage)
