import { apiGet, recordsOf } from '../../api'
import { showFailure } from '../../ui/overlays/toast'
import { TopicInfo } from '../topics/TopicInfo'
import { FeedModel } from './FeedModel'

/** What the community puts forward: topics, and items below them. */
export class FeaturedFeedModel extends FeedModel {
  topics: readonly TopicInfo[] = []

  constructor() {
    super('social/home/excellent-list', { key: 2, id: null })
  }

  /** Both come together, or the items would jump down beneath the reader. */
  protected override async loadPage(page: number) {
    const items = super.loadPage(page)
    await Promise.all([items, page === 1 && this.loadTopics()])
    return items
  }

  /** Without topics there's still enough to read. */
  private async loadTopics() {
    const reply = await apiGet('social/home/topiclist', undefined, { signal: this.signal })
    try {
      this.topics = recordsOf(reply, TopicInfo)
    } catch (error) {
      showFailure(error)
    }
  }
}
