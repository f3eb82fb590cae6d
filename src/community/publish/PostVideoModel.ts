/*
 * Holds what the user writes around a video and carries it to publication. A picked file is read
 * for its length and a picture, put at the end of the list of videos and, unless it already has an
 * id, uploaded. Publishing waits for that id. The sender of the current video remembers a try
 * whose answer got lost; this memory is kept together with the texts, so that a file picked after
 * a restart can be matched with it.
 */
import type { LostTry } from '../../api'
import { CoverEditorPage, VideoPlayPage } from '../../media/pages'
import { openVideo } from '../../media/video'
import { GuardedPageModel } from '../../navigation/GuardedPageModel'
import { openPage } from '../../navigation/navigator'
import { pickFiles } from '../../platform/files/pickFiles'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { UserError } from '../../platform/UserError'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { sendForGood } from '../../ui/overlays/sendForGood'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { chooseFromSheet } from '../../ui/pickers/chooseFromSheet'
import { ContentState } from '../content/CommunityContent'
import { ContentManagementPage, type PostVideoArgs } from '../pages'
import { ChosenVideo } from './ChosenVideo'
import { PostDetails } from './PostDetails'
import { saveVideoPost, type VideoPost } from './saveVideoPost'

/** Most videos can be read at once. In milliseconds. */
const PATIENCE = 15_000
/** In seconds. */
const SHORTEST = 1.1

export class PostVideoModel extends GuardedPageModel<PostVideoArgs | undefined> {
  title = ''
  introduction = ''
  /** 0 stands for none too. */
  private readonly tribeId = this.args?.tribeId || undefined
  readonly details = this.part(
    new PostDetails({
      inTribe: this.tribeId !== undefined,
      scopeType: this.args?.scopeType ?? 2,
      topic: this.args?.topic,
    }),
  )
  /** The latest last. Before it stands what is uploaded, for the user to return to. */
  private videos: readonly ChosenVideo[] = []
  /** What may have been published when the phone closed the app. */
  private lost?: LostTry<VideoPost>

  /**
   * An empty list gives undefined here, which the page takes as "no video yet".
   */
  get video(): ChosenVideo | undefined {
    return this.videos.at(-1)
  }

  override start() {
    super.start()
    this.details.loadTags()
    this.keepTexts(
      `发视频 ${this.tribeId}`,
      () => {
        const { title, introduction, details, video } = this
        // Before a video is chosen again there's no sender to ask. Then the restored try is kept
        // on, or the next saving would drop it.
        const lost = video?.sender.memory.lost ?? this.lost
        return { title, introduction, details: details.entries, lost }
      },
      ({ details, lost, ...texts }) => {
        // It only waits here: `take` hands it to the video once a file of the same size is picked.
        this.lost = lost
        this.details.set(details)
        this.set(texts)
      },
    )
  }

  /**
   * Details don't count: a page where only a tag or the scope was chosen closes without a
   * question.
   */
  override get isBegun(): boolean {
    return Boolean(this.title || this.introduction || this.video)
  }

  set(texts: Partial<Pick<PostVideoModel, 'title' | 'introduction'>>) {
    Object.assign(this, texts)
    this.notify()
  }

  async chooseVideo() {
    hideKeyboard()
    const source = await chooseFromSheet(['拍摄视频', '从相册选择'])
    // Without a source no picker opens, and the empty list leaves `file` undefined, just as a
    // picker that brings nothing.
    const [file] = source ? await pickFiles({ accept: 'video/*', camera: source === '拍摄视频' }) : []
    if (!file) return
    try {
      await this.take(file)
    } catch (error) {
      showFailure(error)
    }
  }

  /**
   * Nothing changes before the file has been read and found long enough, so a failure leaves the
   * earlier video in place.
   */
  private async take(file: File) {
    const { seconds, picture } = await whileLoading(lookAt(file, this.signal))
    if (seconds < SHORTEST) throw new UserError('视频时长应大于1秒')
    const lost = this.lost?.sent.size === file.size ? this.lost : undefined
    // Must be read before the list grows, for `this.video` still means the earlier video: its
    // cover goes over to the new one. Without it the first picture of the lost try serves.
    const cover = this.video?.cover ?? lost?.sent.images[0]
    const video = this.part(new ChosenVideo(file, seconds, picture, cover, lost))
    this.follow(video)
    this.videos = [...this.videos, video]
    this.notify()
    if (!video.id) video.upload()
  }

  /** Before it's uploaded the user thinks better of the latest video. */
  giveUpVideo() {
    this.video?.dispose()
    // Of two videos the first becomes the current one again; after the only one the list is empty.
    this.videos = this.videos.slice(0, -1)
    this.notify()
  }

  play({ address }: ChosenVideo) {
    openPage(VideoPlayPage, { address, title: '预览' })
  }

  async chooseCover(video: ChosenVideo) {
    const cover = await openPage(CoverEditorPage, { video: video.file })
    if (cover) video.setCover(cover)
  }

  async publish() {
    const { title, introduction, details, video } = this
    hideKeyboard()
    if (!title.trim()) return showToast('标题不可为空')
    if (!introduction.trim()) return showToast('请填写简介')
    if (details.fault) return showToast(details.fault)
    if (!video?.id) return showToast('未找到视频，请上传视频')
    const { id: uuid, seconds, file, cover, sender } = video
    const post = {
      uuid,
      seconds,
      size: file.size,
      title,
      text: introduction,
      images: cover ? [cover] : [],
      isOriginal: details.isOriginal,
      source: details.sourceText,
      topicId: details.topic?.id,
      tagIds: details.chosenTagIds,
      scopeType: details.scopeType,
      tribeId: this.tribeId,
      state: ContentState.inReview,
    }
    // An error is shown and leaves no answer, so the filled-in form stays for another try. An
    // answer that isn't ok stays on the page too, with its own message.
    const answer = await sendForGood(() => sender.send(post, saveVideoPost)).catch(showFailure)
    if (!answer) return
    if (!answer.ok) return showToast(answer.errorMsg || '失败')
    showToast('发布成功')
    openPage(ContentManagementPage, { tab: 0, returnsHome: true }, { replace: this.page })
  }

  /** The page's own button asks in other words than the phone's. */
  leave() {
    return this.closeAfter({ message: '是否退出', confirmText: '退出' })
  }

  override back() {
    return this.closeAfter({ message: '是否退出?' })
  }

  private async closeAfter(question: { message: string; confirmText?: string }) {
    // Nobody is asked on an untouched page, since the first half already decides.
    if (!this.isBegun || (await askUser(question))) this.close()
  }
}

/** How long a video is, and what it shows after a second. */
async function lookAt(file: File, signal: AbortSignal) {
  try {
    const video = await openVideo(file, AbortSignal.any([signal, AbortSignal.timeout(PATIENCE)]))
    try {
      // Awaited inside this `try`: otherwise `finally` would close the video before its frame was
      // read.
      return { seconds: video.duration, picture: await video.frameAt(1) }
    } finally {
      video.close()
    }
  } catch {
    // Once the page's own signal has come, its reason is passed on. A timeout or an unreadable
    // file ends in the message for the user.
    signal.throwIfAborted()
    throw new UserError('无法读取这个视频，请换一个')
  }
}
