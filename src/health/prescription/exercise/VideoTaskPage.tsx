import { heartRateZoneColour } from '../../../measure/vitals'
import { VideoPlayer } from '../../../media/video'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { AppButton, BorderedButton } from '../../../ui/controls/buttons'
import { ProgressRing } from '../../../ui/controls/ProgressRing'
import { ThinDivider } from '../../../ui/controls/ThinDivider'
import { NetworkErrorView } from '../../../ui/states/StateViews'
import { clockText } from '../../../ui/texts/clockText'
import { useModel } from '../../../ui/useModel'
import type { ExerciseVideo } from './ExerciseVideo'
import { VideoTaskModel } from './VideoTaskModel'
import styles from './VideoTaskPage.module.css'

/** The figures stand beside the video, or below it while the phone is upright. */
function VideoTaskPage({ model }: { model: VideoTaskModel }) {
  const { args } = useModel(model)
  return (
    <PageFrame title={args.name} onBack={() => model.back()} ownScroll>
      <div className={styles.page}>
        <div className={styles.layout}>
          <Stage model={model} />
          <section className={styles.panel}>
            <Vitals model={model} />
            <Controls model={model} />
          </section>
        </div>
      </div>
    </PageFrame>
  )
}

function Stage({ model }: { model: VideoTaskModel }) {
  const { state, source, needsNetwork, listenTo } = useModel(model.video)
  return (
    <div className={styles.stage}>
      {state === 'ready' ? (
        <VideoPlayer address={source} controls={false} ref={listenTo} />
      ) : (
        <Download video={model.video} />
      )}
      {needsNetwork && <p className={styles.note}>视频无法保存到手机，播放时需要网络</p>}
      {model.lacksLimit && <p className={styles.note}>未获取到医生设定的心率范围，心率过高时不会报警</p>}
    </div>
  )
}

function Download({ video }: { video: ExerciseVideo }) {
  const { state, percent, download } = useModel(video)
  return (
    <div className={styles.download}>
      {state === 'failed' ? (
        <NetworkErrorView message="视频下载失败" onRetry={download} />
      ) : (
        <>
          <ProgressRing percent={percent}>{percent}%</ProgressRing>
          <p role="status">视频下载中,请不要退出</p>
        </>
      )}
    </div>
  )
}

function Vitals({ model }: { model: VideoTaskModel }) {
  const { now, latest, lowest, highest, limits } = useModel(model.run.vitals)
  const { oxygen, rate } = limits
  const isAlarming = latest.oxygen < oxygen.lower || latest.oxygen > oxygen.upper
  return (
    <>
      <Vital
        name="血氧"
        unit="%"
        now={now?.oxygen}
        colour={isAlarming ? '#f93a4a' : undefined}
        rows={[
          ['最小值：', lowest.oxygen],
          ['最大值：', highest.oxygen],
          ['下限：', oxygen.lower],
          ['上限：', oxygen.upper],
        ]}
      />
      <ThinDivider color="#000" />
      <Vital
        name="心率"
        unit="bpm"
        now={now?.rate}
        colour={heartRateZoneColour(latest.rate, rate.lower, rate.upper)}
        rows={[
          ['最小值：', lowest.rate],
          ['最大值：', highest.rate],
          ['下限：', rate.lower],
          ['上限：', rate.upper],
        ]}
      />
    </>
  )
}

interface VitalProps {
  name: string
  unit: string
  now?: number
  /** Of the value now, where there is one. */
  colour?: string
  rows: readonly (readonly [name: string, value: number])[]
}

/** 0 stands for nothing measured yet. */
function Vital({ name, unit, now, colour, rows }: VitalProps) {
  return (
    <dl className={styles.vital}>
      <div className={styles.now} style={{ color: now ? colour : undefined }}>
        <dt>{name}</dt>
        <dd>{now ? `${now}${unit}` : '--'}</dd>
      </div>
      {rows.map(([title, value]) => (
        <div key={title}>
          <dt>{title}</dt>
          <dd>{value ? `${value}${unit}` : '--'}</dd>
        </div>
      ))}
    </dl>
  )
}

function Controls({ model }: { model: VideoTaskModel }) {
  const { state, isPlaying, position, duration } = useModel(model.video)
  const isReady = state === 'ready'
  // A video that breaks off costs nobody what they have done by then.
  if (!isReady && model.run.seconds === 0) return null
  return (
    <>
      <ThinDivider color="#000" />
      <p className={styles.time}>
        <span>任务时间 {clockText(position)}</span>
        <span>总时间 {clockText(duration)}</span>
      </p>
      <div className={styles.buttons}>
        <BorderedButton disabled={!isReady} onClick={() => model.video.playOrPause()}>
          {isPlaying ? '暂停' : '播放'}
        </BorderedButton>
        <AppButton onClick={() => model.finish()}>完成</AppButton>
      </div>
    </>
  )
}

export default pageModule(VideoTaskModel, VideoTaskPage)
