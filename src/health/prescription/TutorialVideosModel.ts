import { PageModel } from '../../navigation/Page'
import { log } from '../../platform/log'
import { readStoredString, writeStoredString } from '../../platform/stored'
import { lookupText } from '../../platform/texts'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { fetchPlanVideos, fetchVideo, findVideo, isOnItsWay, PlanVideo } from './planVideos'

/** The list as it last came. */
const LIST = 'tutorialVideos'

export interface TutorialVideo extends PlanVideo {
  /** The whole video, once the phone has it. */
  file?: Blob
  /** How much of it has come, such as "12.5%", while it's being downloaded. */
  progress?: string
}

export class TutorialVideosModel extends PageModel {
  videos: readonly TutorialVideo[] = []
  /** The one that plays, and its address within the app. */
  playing?: { video: TutorialVideo; address: string }
  private stopPlaying = () => {}

  override start() {
    this.load()
  }

  readonly load = () =>
    this.busyWhile(async () => {
      this.videos = await this.list()
      // The user had left meanwhile.
      for (const video of this.videos) if (isOnItsWay(video.url)) this.download(video)
    })

  /** Without the back end, the patient still has the videos that are on the phone. */
  private async list(): Promise<TutorialVideo[]> {
    try {
      const videos = await fetchPlanVideos('only_rct', this.signal)
      writeStoredString(LIST, JSON.stringify(videos))
      return await withFiles(videos)
    } catch (error) {
      const kept = (await withFiles(readList())).filter(({ file }) => file)
      if (!kept.length) throw error
      showFailure(error)
      return kept
    }
  }

  async download(video: TutorialVideo) {
    if (video.file) return
    if (video.progress) return showToast(lookupText('qingwuchongfuxiazai'))
    this.change(video, { progress: '0.0%' })
    try {
      const file = await fetchVideo(video.url, video.videoSize, (percent) =>
        this.change(video, { progress: `${percent.toFixed(1)}%` }),
      )
      this.change(video, { file, progress: undefined })
      if (!(await findVideo(video.url))) this.tell('手机空间不足，视频未能保存，离开后需重新下载')
    } catch (error) {
      log('video not downloaded', error)
      this.change(video, { progress: undefined })
      this.tell('视频下载失败，请重试')
    }
  }

  /** A download goes on when the user has left, but then no longer concerns them. */
  private tell(news: string) {
    if (!this.disposed) showToast(news, true)
  }

  private change(video: TutorialVideo, news: Partial<TutorialVideo>) {
    Object.assign(video, news)
    this.notify()
  }

  play(video: TutorialVideo) {
    if (!video.file) return showToast('视频未下载')
    this.stopPlaying()
    const address = URL.createObjectURL(video.file)
    this.stopPlaying = this.own(() => URL.revokeObjectURL(address))
    this.playing = { video, address }
    this.notify()
  }
}

const withFiles = (videos: readonly PlanVideo[]): Promise<TutorialVideo[]> =>
  Promise.all(videos.map(async (video) => ({ ...video, file: await findVideo(video.url, video.videoSize) })))

function readList(): PlanVideo[] {
  const text = readStoredString(LIST)
  return text ? (JSON.parse(text) as unknown[]).map(PlanVideo.fromJson) : []
}
