import { apiGet, recordsOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { TopicDetailPage } from '../pages'
import { TopicInfo } from './TopicInfo'

class TopicList extends PagedListModel<TopicInfo> {
  protected async loadPage() {
    const reply = await apiGet('social/content/topiclist', undefined, { signal: this.signal })
    return { items: recordsOf(reply, TopicInfo), complete: true }
  }
}

export class TopicListModel extends PageModel<{ chooses: boolean }, TopicInfo> {
  readonly topics = this.part(new TopicList())

  override start() {
    this.topics.initData()
  }

  select(topic: TopicInfo) {
    if (this.args.chooses) this.close(topic)
    else this.open(topic)
  }

  /** Shows the topic, which can be chosen there as well. */
  open({ id = 0 }: TopicInfo) {
    return this.once(async () => {
      const chosen = await openPage(TopicDetailPage, { topicId: id, chooses: this.args.chooses })
      if (chosen) this.close(chosen.topic)
    })
  }
}
