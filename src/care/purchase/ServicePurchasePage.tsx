import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { WebFrame } from '../../media/web'
import { adviserServices } from '../adviserServices'
import type { ServicePurchaseArgs } from '../pages'
import { BuyBar } from './BuyBar'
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
        <BuyBar onBuy={() => model.buyItem()}>
          ￥<strong>{model.args.item.price.toFixed(2)}</strong>
        </BuyBar>
      }
      ownScroll
    >
      <WebFrame url={model.url} title={title} />
    </PageFrame>
  )
}

export default pageModule(ServicePurchaseModel, ServicePurchasePage)
