import { apiPost } from '../../api'
import { GuardedPageModel } from '../../app/navigation/GuardedPageModel'
import { galleryJpegQuality } from '../../platform/files/compressImage'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { uploadPictures } from '../../ui/images/uploadPictures'
import { showToast } from '../../ui/overlays/toast'
import type { ShopOrder } from './ShopOrder'

/** What the user thinks of one product. */
export interface Review {
  text: string
  /** 1 good, 2 middling, 3 poor. */
  level: number
  pictures: readonly File[]
}

export class ProductReviewModel extends GuardedPageModel<{ order: ShopOrder }, true> {
  /** One for each line of the order. */
  reviews: readonly Review[] = this.args.order.orederitems.map(() => ({ text: '', level: 1, pictures: [] }))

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
        apiPost('veridaza/mirtshopcomment/shopcomment', body),
      )
      showToast(reply.ok ? '评论成功' : reply.refusal)
      if (reply.ok) this.close(true)
    })
  }
}
