import { WebFrame } from '../../media/web'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PriceBar } from '../../payment'
import { adviserServices } from '../adviserServices'
import type { ServicePurchaseArgs } from '../pages'
import { PurchaseModel } from './PurchaseModel'
import { descriptionAddress, kindOf } from './serviceItems'

class ServicePurchaseModel extends PurchaseModel<ServicePurchaseArgs> {
  readonly kind = kindOf(this.args.item)
  readonly url = descriptionAddress(this.kind)
  protected readonly seller = { tribeId: this.args.tribeId, name: this.args.adviserName }

  buyItem() {
    return this.buy(this.args.item)
  }
}

function ServicePurchasePage({ model }: { model: ServicePurchaseModel }) {
  const title = `${adviserServices[model.kind].name}服务说明`
  return (
    <PageFrame
      title={title}
      onBack={() => model.back()}
      footer={
        <PriceBar button="立即购买" onClick={() => model.buyItem()}>
          ￥<strong>{model.args.item.price.toFixed(2)}</strong>
        </PriceBar>
      }
      ownScroll
    >
      <WebFrame url={model.url} title={title} />
    </PageFrame>
  )
}

export default pageModule(ServicePurchaseModel, ServicePurchasePage)
