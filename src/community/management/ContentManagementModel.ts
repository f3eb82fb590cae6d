import { apiGet, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { openPage, popToFirstRoute } from '../../navigation/navigator'
import type { Page } from '../../navigation/Page'
import { TabsModel } from '../../navigation/TabsModel'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { act, deleteContent, toggleFavourite } from '../content/actions'
import { type CommunityContent, ContentState, ContentType } from '../content/CommunityContent'
import { ListAboutContentModel } from '../content/ContentListModel'
import { CommunityChangedEvent } from '../content/changes'
import { type ContentManagementArgs, PostArticlePage, PostDynamicPage, PostVideoPage } from '../pages'
import { UserContentModel } from '../people/UserContentModel'
import { postOf, updateContent } from '../publish/saveContent'
import { MyQuestionListModel, QuestionType } from '../questions/MyQuestionListModel'
import { isUnderReview } from '../questions/questionState'
import { CollectedContent } from './CollectedContent'

class FavouriteListModel extends ListAboutContentModel<CollectedContent> {
  protected async loadPage(page: number) {
    const { signal, isQuiet } = this
    const query = { page, per_page: 20 }
    return recordsOf(await apiGet('social/content/shoucang', query, { signal, isQuiet }), CollectedContent)
  }
}

/** The user may have paid for it meanwhile, or the answer has come or passed its review. */
const isUnanswered = ({ content, question }: CollectedContent) =>
  content.type === ContentType.question && (!question.answer_time || isUnderReview(question))

const ownContent = (...states: number[]) =>
  new UserContentModel({
    userId: readUserId(),
    states,
    types: [ContentType.article, ContentType.video],
    isForAuthor: true,
  })

export class ContentManagementModel extends TabsModel<ContentManagementArgs> {
  readonly published = this.part(ownContent(ContentState.published, ContentState.inReview))
  readonly questions = this.part(
    new MyQuestionListModel({ tribeId: '0', type: QuestionType.all, isUser: true }),
  )
  readonly favourites = this.part(new FavouriteListModel())
  readonly drafts = this.part(ownContent(ContentState.begun, ContentState.draft, ContentState.refused))
  readonly lists = [this.published, this.questions, this.favourites, this.drafts]
  override tab = this.args.tab

  constructor(page: Page<ContentManagementArgs, void>) {
    super(page)
    // What was kept on another page isn't in the list yet.
    this.on(CommunityChangedEvent, ({ change }) => {
      if (change !== 'gone' && change.shoucang === 1) this.favourites.outdate()
    })
  }

  /** The user has looked at one of their items, gone on writing it, or asked again; or they were answered. */
  override seenAgain() {
    this.published.outdate()
    this.questions.outdate()
    this.drafts.outdate()
    if (this.favourites.items.some(isUnanswered)) this.favourites.outdate()
    this.showAgain()
  }

  override back() {
    if (this.args.returnsHome) popToFirstRoute()
    else this.close()
  }

  toggleFavourite({ content }: CollectedContent) {
    return this.once(async () => {
      const done = await toggleFavourite(content, content.type)
      if (done) showToast(content.shoucang === 0 ? '已收藏' : '收藏已取消')
    })
  }

  delete({ id }: CommunityContent) {
    return this.once(async () => {
      if (!(await askUser({ title: '提示', message: '是否删除草稿?' }))) return
      if (await deleteContent(id)) showToast('删除成功')
    })
  }

  edit(draft: CommunityContent) {
    const { tribe_id } = draft
    if (tribe_id < 0) showToast('未知的文章类型')
    else if (tribe_id === 0) openPage(PostArticlePage, { content: draft })
    else openPage(PostDynamicPage, { tribeId: tribe_id, content: draft })
  }

  /** A video isn't kept on the phone: it's chosen and sent once more. */
  republish({ tribe_id }: CommunityContent) {
    openPage(PostVideoPage, { tribeId: tribe_id || undefined })
  }

  publish(draft: CommunityContent) {
    return this.once(async () => {
      const post = postOf(draft)
      if (!post.isOriginal && !post.source) return showToast('请填写转载链接地址(url)或来源')
      const done = await act(
        () => updateContent({ ...post, isOriginal: undefined, state: ContentState.inReview }),
        () => {
          this.published.outdate()
          this.drafts.refresh(this.drafts.currentPage)
        },
        undefined,
        { text: '上传中...', showText: true },
      )
      if (!done) return
      showToast('成功')
      this.show(0)
    })
  }
}
