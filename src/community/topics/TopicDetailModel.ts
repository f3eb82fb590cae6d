import { apiGet, recordOf } from '../../api'
import { openPage } from '../../navigation/navigator'
import type { Page } from '../../navigation/Page'
import { TabsModel } from '../../navigation/TabsModel'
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

interface TopicDetailArgs {
  topicId: number
  chooses: boolean
}

export class TopicDetailModel extends TabsModel<TopicDetailArgs, { topic?: TopicInfo }> {
  readonly topic: TopicRecord
  readonly titles = ['热门', '最新']
  readonly lists: readonly FeedModel[]

  constructor(page: Page<TopicDetailArgs, { topic?: TopicInfo }>) {
    super(page)
    const { topicId } = page.args
    this.topic = this.part(new TopicRecord(topicId))
    this.lists = this.titles.map((_, at) => this.part(new FeedModel(at + 1, topicId)))
  }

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
    // The topic may arrive while the sheet is open.
    showChoices(['发文章', '发视频'], (choice) =>
      this.once(() =>
        openPage(choice === '发文章' ? PostArticlePage : PostVideoPage, { topic: this.topic.record }),
      ),
    )
  }
}
