import { apiPost, SureSender } from '../../api'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { galleryJpegQuality } from '../../platform/files/compressImage'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { uploadPictures } from '../../ui/images/uploadPictures'
import { showToast } from '../../ui/overlays/toast'
import { fetchShopOrder } from './fetchShopOrder'
import type { ShopOrder } from './ShopOrder'

/** What the user thinks of one product. */
interface Review {
  text: string
  /** 1 good, 2 middling, 3 poor. */
  level: number
  pictures: readonly File[]
}

export class ProductReviewModel extends GuardedPageModel<{ order: ShopOrder }, true> {
  private readonly orderNo = this.args.order.order_no
  /** One for each line of the order. */
  reviews: readonly Review[] = this.args.order.orederitems.map(() => ({ text: '', level: 1, pictures: [] }))

  private readonly sender = new SureSender(async () => {
    const { orederitems } = await fetchShopOrder(this.orderNo, { signal: this.signal })
    return orederitems.every(({ iscomment }) => iscomment === 1)
  })

  override start() {
    super.start()
    this.keepTexts(
      `review ${this.orderNo}`,
      () => ({ reviews: this.reviews.map(({ text, level }) => ({ text, level })) }),
      ({ reviews }) => {
        this.reviews = reviews.map((review) => ({ ...review, pictures: [] }))
        this.notify()
      },
    )
  }

  override get isBegun() {
    return this.reviews.some(({ text, pictures }) => text !== '' || pictures.length > 0)
  }

  change(at: number, entered: Partial<Review>) {
    this.reviews = this.reviews.with(at, { ...this.reviews[at]!, ...entered })
    this.notify()
  }

  publish() {
    return this.once(async () => {
      hideKeyboard()
      const shopcomment = []
      for (const [at, { text, level, pictures }] of this.reviews.entries()) {
        const paths = await uploadPictures(pictures, { quality: galleryJpegQuality, signal: this.signal })
        if (!paths) return
        const { id } = this.args.order.orederitems[at]!
        shopcomment.push({ id, content: text, level, ...(paths.length > 0 && { images: paths.join() }) })
      }
      const reply = await this.sendOnce({ shopcomment }, (body) =>
        this.sender.send(body, (sent) => apiPost('veridaza/mirtshopcomment/shopcomment', sent)),
      )
      showToast(reply.ok ? '评论成功' : reply.refusal)
      if (reply.ok) this.close(true)
    })
  }
}
