import { SureSender } from '../../api'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { openPage } from '../../navigation/navigator'
import type { Page } from '../../navigation/Page'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { pathsOfSent } from '../../ui/images/uploadPictures'
import { uploading } from '../../ui/overlays/loading'
import { sendForGood } from '../../ui/overlays/sendForGood'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { type CommunityContent, ContentState } from '../content/CommunityContent'
import { tellChange } from '../content/changes'
import { ContentManagementPage, ContentScope } from '../pages'
import type { TopicInfo } from '../topics/TopicInfo'
import { PostDetails } from './PostDetails'
import type { PostKind } from './postKinds'
import { type Post, postOf, saveContent, updateContent } from './saveContent'
import { updateArrived } from './updateArrived'
import { uploadPostImages } from './uploadPostImages'

const SHORTEST_TEXT = 20

export type PostArgs = { content?: CommunityContent; topic?: TopicInfo; tribeId?: number } | undefined

/** An article or a dynamic while it's being written. */
export class PostModel extends GuardedPageModel<PostArgs> {
  titleText = ''
  titleFault?: string
  /** How often the title was looked at. */
  tries = 0
  contentText = ''
  /** Those of the back end by their paths. */
  images: readonly (File | string)[] = []
  readonly details: PostDetails
  private readonly sender = new SureSender<Post>(updateArrived)

  constructor(
    page: Page<PostArgs, void>,
    readonly kind: PostKind,
  ) {
    super(page)
    const { inTribe } = kind
    const { content, topic } = this.args ?? {}
    if (content) {
      const { title, text, images } = postOf(content)
      this.titleText = title
      this.contentText = text
      this.images = images
    }
    const scopeType = inTribe ? content?.scope_type || ContentScope.community : 0
    this.details = this.part(new PostDetails({ inTribe, scopeType, topic, content }))
  }

  override start() {
    super.start()
    this.details.loadTags()
    const { content, tribeId } = this.args ?? {}
    this.keepTexts(
      `${this.kind.name} ${[tribeId, content?.id]}`,
      () => {
        const { titleText, contentText, images, details, sender } = this
        return {
          titleText,
          contentText,
          images: pathsOfSent(images),
          details: details.entries,
          ...sender.memory,
        }
      },
      ({ details, lost, ...texts }) => {
        this.sender.memory.lost = lost
        this.details.set(details)
        this.set(texts)
      },
    )
  }

  override get isBegun(): boolean {
    return Boolean(this.titleText || this.contentText || this.images.length)
  }

  set(values: Partial<Pick<PostModel, 'titleText' | 'contentText' | 'images'>>) {
    Object.assign(this, values)
    if ('titleText' in values) this.titleFault = undefined
    this.notify()
  }

  saveDraft() {
    return this.send(ContentState.draft)
  }

  publish() {
    return this.send(ContentState.inReview)
  }

  private send(state: Post['state']) {
    return this.once(async () => {
      hideKeyboard()
      if (!this.isReady(state)) return
      const images = await uploadPostImages(this.images, this.signal)
      if (!images) return
      const post = this.post(state, images)
      const isNew = post.id === undefined
      const send = () => (isNew ? this.sender.send(post, saveContent) : updateContent(post))
      const answer = await sendForGood(send, uploading).catch(showFailure)
      if (!answer) return
      if (!answer.ok) return showToast(answer.errorMsg || '操作失败')
      const isDraft = state === ContentState.draft
      showToast(isDraft ? '保存成功' : '发布成功')
      // Who opens the draft again before its list has loaded anew must not go on with the older one.
      if (post.id) tellChange({ contentId: post.id }, isDraft ? this.changeBy(post) : 'gone')
      if (isDraft && !isNew) return this.close()
      openPage(ContentManagementPage, { tab: isDraft ? 3 : 0 }, { replace: this.page })
    })
  }

  /** Tells what's missing, if anything. */
  private isReady(state: Post['state']): boolean {
    const { kind, titleText, contentText, details } = this
    const isDraft = state === ContentState.draft
    if (isDraft && !kind.checksDrafts) return true
    const isTitleChecked = kind.needsTitle && !isDraft
    if (isTitleChecked && !titleText.trim()) return refuse('标题不可为空')
    if (!contentText.trim() || contentText.length < SHORTEST_TEXT) return refuse('内容最少为20个字')
    this.titleFault = isTitleChecked ? titleFault(titleText) : undefined
    this.tries += 1
    this.notify()
    if (this.titleFault) return false
    return isDraft || !details.fault || refuse(details.fault)
  }

  private post(state: Post['state'], images: readonly string[]): Post {
    const { titleText: title, contentText: text, details } = this
    const { content, tribeId } = this.args ?? {}
    return {
      id: content?.id,
      title,
      text,
      // Without a word about pictures the back end keeps the earlier ones. An empty one takes them away.
      images: images.length || !content?.img.length ? images : [''],
      source: details.sourceText,
      isOriginal: details.isOriginal,
      tagIds: details.chosenTagIds,
      topicId: this.kind.inTribe ? undefined : details.topic?.id,
      scopeType: details.scopeType,
      // An item stays in its tribe.
      tribeId: content ? undefined : tribeId,
      state,
    }
  }

  private changeBy({
    title,
    text,
    images,
    source,
    isOriginal,
    scopeType,
    state,
  }: Post): Partial<CommunityContent> {
    const { topic, tagChoices, chosenTagIds } = this.details
    return {
      title,
      introtext: text,
      fulltext: text,
      img: images.filter(Boolean),
      metadata: { reprint_url: source },
      is_original: isOriginal,
      scope_type: scopeType,
      state,
      topic: topic ?? undefined,
      contentTags: chosenTagIds.map((tag_id) => ({
        tag_id,
        tag: tagChoices.find(({ id }) => id === tag_id),
      })),
    }
  }
}

function titleFault({ length }: string): string | undefined {
  if (length < 2) return '标题字数过少'
  return length > 30 ? '标题字数过多' : undefined
}

function refuse(text: string): false {
  showToast(text)
  return false
}
