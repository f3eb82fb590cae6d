import { apiGet, recordOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import { TabsModel } from '../../navigation/TabsModel'
import { ensureLoggedIn } from '../../session/session'
import { showChoices } from '../../ui/pickers/chooseFromSheet'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { FeedModel } from '../feeds/FeedModel'
import { PostArticlePage, PostVideoPage } from '../pages'
import { TopicInfo } from './TopicInfo'

class TopicRecord extends RecordViewModel<TopicInfo> {
  constructor(private readonly id: number) {
    super()
  }

  protected async loadData() {
    const reply = await apiGet('social/content/topicdetail', { id: this.id }, { signal: this.signal })
    return recordOf(reply, TopicInfo)
  }
}

/** With the number that the back end has for each. */
const tabs = [
  ['热门', 1],
  ['最新', 2],
] as const

export class TopicDetailModel extends TabsModel<
  { topicId: number; chooses: boolean },
  { topic?: TopicInfo }
> {
  private readonly id = this.args.topicId
  readonly topic = this.part(new TopicRecord(this.id))
  readonly titles = tabs.map(([title]) => title)
  readonly lists = tabs.map(([, key]) =>
    this.part(new FeedModel('social/topicdetail/contentlist', { key, type: key, id: this.id })),
  )

  /** Also after a failure. */
  override start() {
    this.topic.load()
    this.feed.comeIntoView()
  }

  get feed(): FeedModel {
    return this.lists[this.tab]!
  }

  async refresh(): Promise<boolean> {
    const worked = await Promise.all([this.topic.refresh(), this.feed.refresh()])
    return worked.every(Boolean)
  }

  /** The user wants to write about the topic, or was about to when they looked for one. */
  participate() {
    if (this.args.chooses) return this.close({ topic: this.topic.record })
    if (!ensureLoggedIn()) return
    // The topic may arrive while the sheet is open.
    showChoices(['发文章', '发视频'], (choice) =>
      this.once(() =>
        openPage(choice === '发文章' ? PostArticlePage : PostVideoPage, { topic: this.topic.record }),
      ),
    )
  }
}
