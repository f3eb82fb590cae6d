import { apiGet, asObject, recordsOf } from '../../api'
import { toText } from '../../api/read'
import { PageModel } from '../../navigation/Page'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { ProductReview } from './ProductReview'

/** Which reviews there are, with the names of their counts. */
const levels = [
  ['全部', 'all'],
  ['好评', 'good'],
  ['中评', 'general'],
  ['差评', 'poor'],
] as const

/** What is `wanted` is the place of a level in that table; at first none is. */
class ReviewList extends PagedListModel<ProductReview> {
  constructor(private readonly productId: string) {
    super()
  }

  protected async loadPage(page: number, level: string) {
    const query = { product_id: this.productId, page, ...(level && { level }) }
    const reply = await apiGet('veridaza/mirtshopcomment/getshopcomment', query, { signal: this.signal })
    return recordsOf(reply, ProductReview)
  }
}

export class ProductReviewsModel extends PageModel<{ productId: number }> {
  private readonly productId = String(this.args.productId)
  readonly reviews = this.part(new ReviewList(this.productId))
  level = 0
  titles: readonly string[] = titlesWith()

  override start() {
    this.reviews.initData()
    this.count()
  }

  private async count() {
    const query = { product_id: this.productId }
    const reply = await apiGet('veridaza/mirtshopcomment/getshopcommentnum', query, { signal: this.signal })
    if (reply.ok) this.titles = titlesWith(asObject(reply.data))
    this.notify()
  }

  choose(level: number) {
    if (level === this.level) return
    this.level = level
    this.notify()
    this.reviews.wanted = String(level)
    this.reviews.initData()
  }
}

const titlesWith = (counts: Record<string, unknown> = {}) =>
  levels.map(([name, key]) => `${name}(${toText(counts[key] ?? 0)})`)
