import { type Page, PageModel } from '../../navigation/Page'
import { userCenter } from '../../session/UserCenterModel'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import { type CommentPlace, CommentsModel } from '../comments'
import { deleteContent, toggleFavourite, togglePraise } from '../content/actions'
import { type CommunityContent, ContentType } from '../content/CommunityContent'
import { CommunityChangedEvent, changedContent, tellChange } from '../content/changes'
import { reportContent } from '../content/showContentActions'

/** One item with what others say about it: what the pages of articles, of videos and of questions have in common. */
export abstract class ContentDetailModel<Args> extends PageModel<Args> {
  content?: CommunityContent
  readonly comments: CommentsModel

  constructor(page: Page<Args, void>) {
    super(page)
    this.comments = this.part(new CommentsModel(this))
  }

  abstract readonly commentPlace: CommentPlace
  abstract readonly contentId: number
  /** What the back end calls its kind among the favourites. */
  protected abstract readonly favouriteType: number

  /** There's a field in which the user can write one. */
  get takesComments(): boolean {
    return true
  }

  protected abstract fetchContent(): Promise<CommunityContent>

  override start() {
    this.on(CommunityChangedEvent, (event) => this.takeOver(event))
    this.load()
  }

  /** The first load, and the retry. */
  async load() {
    const loading = this.busyWhile(() => this.loadContent())
    // A long list of them would keep a slow phone from showing the item.
    this.comments.load()
    await loading
    this.showRefusalToast()
  }

  /** Loads all anew while the page goes on showing what it has; answers whether that worked. */
  async refresh(): Promise<boolean> {
    const content = this.loadContent().then(
      () => true,
      () => false,
    )
    return (await this.comments.refresh()) && content
  }

  protected async loadContent(): Promise<void> {
    let shown: CommunityContent | undefined
    let content: CommunityContent
    do {
      shown = this.content
      content = await this.fetchContent()
      // Of what the user has done about it meanwhile this answer may not know.
    } while (this.content !== shown)
    this.content = content
    if (!shown && this.takesComments) this.comments.goOn()
    // The lists from which it was opened know older ones.
    const { hits, ispraise, community_praises_count, content_pingluns_count, shoucang } = content
    tellChange(
      { contentId: content.id },
      { hits, ispraise, community_praises_count, content_pingluns_count, shoucang },
    )
  }

  private takeOver(event: CommunityChangedEvent) {
    const changed = this.content && changedContent(this.content, event)
    if (!changed || changed === this.content) return
    this.content = changed
    this.notify()
  }

  get isOwn(): boolean {
    return userCenter.isLoggedIn && this.content?.user.id === String(userCenter.currentUserId)
  }

  override get isBegun(): boolean {
    return this.comments.text.trim() !== ''
  }

  praise() {
    return this.once(async () => this.content && togglePraise(this.content))
  }

  toggleKept() {
    return this.once(async () => {
      const { content } = this
      if (!content || !(await toggleFavourite(content, this.favouriteType))) return
      showToast(content.shoucang === 0 ? '收藏成功' : '取消成功')
    })
  }

  /** What else there is to do: take back one's own item, report another's. */
  openMore() {
    return this.once(async () => {
      const { content } = this
      if (!content) return
      const chosen = await chooseFromSheet([this.isOwn ? '删除' : '投诉'])
      if (!chosen || !userCenter.isLoggedIn) return
      if (chosen === '删除') this.askToDelete(content)
      else reportContent(content)
    })
  }

  private askToDelete({ id, type }: CommunityContent) {
    showAppDialog({
      message: '是否删除',
      buttonMode: 2,
      // After a refusal the question stays; that about a video has gone by then.
      closeBeforeConfirm: type === ContentType.video,
      onConfirm: async (dialog) => {
        if (!(await deleteContent(id))) return
        dialog.close()
        this.close()
        showToast('已删除')
      },
    })
  }
}
