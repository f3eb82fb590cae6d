import { apiGet, recordOf } from '../../api'
import { fullImageUrl } from '../../api/imageUrl'
import { adviserServiceWith, TribeInfo } from '../../care'
import { ServiceDescriptionPage } from '../../care/pages'
import { playingClip } from '../../media/sound'
import { openLinkedPage } from '../../media/web'
import { openPage } from '../../navigation/navigator'
import { isCancelled, UserInfo } from '../../session/records/UserInfo'
import { showImages } from '../../ui/images/showImages'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { commentPlaces } from '../comments'
import { CommunityContent } from '../content/CommunityContent'
import { tellChange } from '../content/changes'
import { plainText } from '../content/texts'
import { type ArticleDetailArgs, TribePage, UserHomePage } from '../pages'
import { CommunityUserSummary } from '../people/CommunityUserSummary'
import { ContentDetailModel } from './ContentDetailModel'
import { ReadAloudModel } from './ReadAloudModel'

class AuthorModel extends RecordViewModel<CommunityUserSummary> {
  userId = ''

  protected async loadData() {
    const reply = await apiGet('social/home/user-detail', { uid: this.userId }, { signal: this.signal })
    return recordOf(reply, CommunityUserSummary)
  }
}

export class ArticleDetailModel extends ContentDetailModel<ArticleDetailArgs> {
  readonly commentPlace = commentPlaces.article
  readonly contentId = this.args.id
  protected readonly favouriteType = 1
  readonly reading = this.part(new ReadAloudModel())
  private readonly authorModel = this.part(new AuthorModel())
  /** The video of the text that was played last. */
  private film?: Pick<HTMLMediaElement, 'pause'>

  override get takesComments(): boolean {
    return !this.args.isReadOnly
  }

  override start() {
    this.own(() => playingClip.stop())
    this.follow(this.authorModel)
    super.start()
  }

  override covered() {
    this.reading.stop()
  }

  /** A video of the text begins to play: nobody can follow two voices. */
  hear(film: Pick<HTMLMediaElement, 'pause'>) {
    if (film !== this.film) this.film?.pause()
    this.film = film
    this.reading.stop()
  }

  protected async fetchContent() {
    const reply = await apiGet('social/content/wzmx', { id: this.contentId }, { signal: this.signal })
    return recordOf(reply, CommunityContent)
  }

  /** The article can be read before its author's own record is here, and also where that fails. */
  protected override async loadContent() {
    await super.loadContent()
    this.loadAuthor(this.content!)
  }

  private async loadAuthor({ id, user, isfocus }: CommunityContent) {
    const { authorModel } = this
    authorModel.userId = user.id ?? ''
    authorModel.record ??= CommunityUserSummary.fromJson(UserInfo.toJson(user))
    const isLoaded = await authorModel.refresh()
    // What the user has done meanwhile is newer.
    if (isLoaded && this.content?.isfocus === isfocus)
      tellChange({ contentId: id }, { isfocus: this.author?.isFocus === '0' ? 0 : 1 })
  }

  get author(): CommunityUserSummary | undefined {
    return this.authorModel.record
  }

  get isAuthorCancelled(): boolean {
    return [this.content?.user, this.author?.doctor.users].some((user) => user && isCancelled(user))
  }

  openAuthor() {
    return this.once(async () => {
      await openPage(UserHomePage, { userId: Number(this.content?.user.id) })
      this.refresh()
    })
  }

  openService() {
    const { tribe, tribe_id, tribeItem } = this.content!
    openPage(ServiceDescriptionPage, {
      kind: adviserServiceWith('keyword', tribeItem?.keyword) ?? 'healthAdvice',
      tribe: tribe ?? TribeInfo.fromJson({ id: tribe_id }),
      price: tribeItem?.price ?? 0,
    })
  }

  openTribe() {
    openPage(TribePage, { tribeId: this.content!.tribe_id })
  }

  readonly openLink = (address: string) => openLinkedPage(address)

  /** Shows a picture of the text among the others. */
  readonly openPicture = (address: string) => {
    const images = (this.content?.imgList ?? []).map(String)
    const start = images.findLastIndex((path) => fullImageUrl(path) === address)
    if (images.length > 0) showImages({ images, start: Math.max(0, start) })
  }

  readAloud() {
    const { title, fulltext, introtext } = this.content!
    this.film?.pause()
    this.reading.start(`${title || '无题'}。 ${plainText(fulltext || introtext)}`)
  }
}
