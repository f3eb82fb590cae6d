import { apiGet, apiPost } from '../../api'
import { looseText, numericInteger, type RecordOf, record, text, textForm } from '../../api/read'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { whileLoading } from '../../ui/overlays/loading'
import type { Overlay } from '../../ui/overlays/overlay'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { decimalText } from '../../ui/texts/decimalText'
import { adviserServices } from '../adviserServices'
import { QuestionPaymentPage } from '../pages'
import type { TribeServiceItem } from '../tribes/TribeServiceItem'
import { serviceSender } from './serviceSender'
import { showPurchaseNotice } from './showPurchaseNotice'
import { showPurchaseSheet } from './showPurchaseSheet'

const PurchaseCheck = record({
  allow_purchase: numericInteger.required(),
  deny_msg: looseText,
  service_keyword: text.required(),
})

const NewOrder = record({ order_no: textForm.required() })

/** A page on which something of an adviser can be bought. */
export abstract class PurchaseModel<Args> extends PageModel<Args> {
  protected abstract readonly seller: { tribeId: number; name: string }

  /** By which the payment page and the back end know where it was bought. */
  protected readonly paymentCode: number = 1

  /** Lets the user choose among items, beginning with this one. */
  protected choose(items: readonly TribeServiceItem[], first: TribeServiceItem) {
    showPurchaseSheet(items, first, (item, sheet) => this.buy(item, sheet))
  }

  /**
   * Buys an item as far as the payment page, which takes the place of the sheet. Who buys guidance must first agree that the
   * adviser sees their reports.
   */
  protected buy(item: TribeServiceItem, sheet?: Overlay) {
    return this.once(async () => {
      const check = await whileLoading(this.check(item)).catch(showFailure)
      if (!check) return
      if (check.allow_purchase !== 1) showToast(check.deny_msg || '暂时无法购买此服务')
      else if (check.service_keyword === adviserServices.reportReading.keyword) await this.order(item, sheet)
      else showPurchaseNotice(this.seller.name, (notice) => this.once(() => this.order(item, notice, sheet)))
    })
  }

  private async check({ tribe_item_id }: TribeServiceItem): Promise<RecordOf<typeof PurchaseCheck>> {
    const reply = await apiGet(
      'thirdproduct/tribe-user/item-info',
      { tribe_item_id },
      { signal: this.signal },
    )
    return PurchaseCheck.fromJson(reply.orThrow())
  }

  private async order(item: TribeServiceItem, ...overlays: (Overlay | undefined)[]) {
    const orderNo = await this.placeOrder(item).catch(showFailure)
    if (!orderNo) return
    for (const overlay of overlays) overlay?.close()
    openPage(QuestionPaymentPage, {
      orderNo,
      tribeId: this.seller.tribeId,
      total: decimalText(item.price),
      service: this.paymentCode,
    })
  }

  private async placeOrder(item: TribeServiceItem): Promise<string> {
    const { tribeId } = this.seller
    const reply = await this.sendOnce({ tribe_item_id: item.tribe_item_id }, (body) =>
      serviceSender.send({ tribeId, item }, () => apiPost('thirdproduct/tribe-user/item-purchase', body)),
    )
    return NewOrder.fromJson(reply.orThrow()).order_no
  }
}
