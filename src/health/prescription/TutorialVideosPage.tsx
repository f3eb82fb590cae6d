import { CircleCheck, Download, Play } from 'lucide-react'
import { VideoPlayer } from '../../media/video'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { type TutorialVideo, TutorialVideosModel } from './TutorialVideosModel'
import styles from './TutorialVideosPage.module.css'

function TutorialVideosPage({ model }: { model: TutorialVideosModel }) {
  const { videos } = useModel(model)
  return (
    <PageFrame title={lookupText('shipinjiaocheng')} onBack={() => model.back()}>
      <ViewStateBody model={model} onRetry={model.load}>
        {() =>
          videos.length ? (
            <div className={styles.videos}>
              {videos.map((video, at) => (
                <VideoCard key={at} video={video} model={model} />
              ))}
            </div>
          ) : (
            <EmptyView message="暂无视频" onRefresh={model.load} />
          )
        }
      </ViewStateBody>
    </PageFrame>
  )
}

function VideoCard({ video, model }: { video: TutorialVideo; model: TutorialVideosModel }) {
  const { file, progress, poster } = video
  const { playing } = model
  const title = [video.planName, video.name].filter(Boolean).join(' - ')
  return (
    <section className={styles.card}>
      <button
        type="button"
        className={styles.download}
        disabled={!!file}
        onClick={() => model.download(video)}
      >
        {title}
        <span className={styles.status} data-green={!!(file || progress)}>
          {progress ? (
            `${lookupText('xiazaizhong')}：${progress}`
          ) : (
            <>
              {file ? <CircleCheck size="1.25em" aria-hidden /> : <Download size="1.25em" aria-hidden />}
              {lookupText(file ? 'yixiazai' : 'weixiazai')}
            </>
          )}
        </span>
      </button>
      {playing?.video === video ? (
        <div className={styles.player}>
          <VideoPlayer address={playing.address} autoPlay />
        </div>
      ) : (
        <div className={styles.poster}>
          {poster && (
            <img
              src={poster}
              alt=""
              // Without a network the ground alone stands there.
              onError={({ currentTarget }) => currentTarget.style.setProperty('visibility', 'hidden')}
            />
          )}
          <button type="button" aria-label={`播放${title}`} onClick={() => model.play(video)}>
            <Play size="0.5rem" fill="currentColor" aria-hidden />
          </button>
        </div>
      )}
    </section>
  )
}

export default pageModule(TutorialVideosModel, TutorialVideosPage)
