/*
 * Shows either a button for picking a video or a card with its picture, its cover button and the
 * state of its upload. Taps go to the model, except for a retry, which calls the video's own
 * `upload`. What the lower part offers follows from whether the video has an id and whether its
 * upload has failed.
 */
import { Play, Video } from 'lucide-react'
import { fullImageUrl } from '../../api/imageUrl'
import { OutlinePillButton } from '../../ui/controls/buttons'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { ProgressBar } from '../../ui/controls/ProgressBar'
import type { ChosenVideo } from './ChosenVideo'
import type { PostVideoModel } from './PostVideoModel'
import styles from './VideoCard.module.css'

/** The video to be published, or the place for one. */
export function VideoCard({ model }: { model: PostVideoModel }) {
  const { video } = model
  if (!video)
    return (
      <button type="button" className={styles.add} onClick={() => model.chooseVideo()}>
        <Video size={40} strokeWidth={1.5} aria-hidden />
        上传视频
      </button>
    )
  // A cover is a path that still needs `fullImageUrl`; the address of the video's own picture is
  // used as it is.
  const { cover, pictureAddress } = video
  return (
    <div className={styles.card}>
      <div className={styles.preview}>
        <button
          type="button"
          className={styles.video}
          aria-label="预览视频"
          onClick={() => model.play(video)}
        >
          <NetworkImageView
            src={cover ? fullImageUrl(cover, { small: true }) : pictureAddress}
            alt={cover ? '封面' : ''}
            width="100%"
            height="100%"
          />
          <Play className={styles.play} strokeWidth={1.5} aria-hidden />
        </button>
        <button type="button" className={styles.cover} onClick={() => model.chooseCover(video)}>
          修改封面
        </button>
      </div>
      <Upload video={video} model={model} />
    </div>
  )
}

function Upload({ video, model }: { video: ChosenVideo; model: PostVideoModel }) {
  const { id, progress, hasFailed } = video
  // With neither an id nor a failure, a progress of 40 shows the bar and "上传中 40%".
  const isUnderWay = !id && !hasFailed
  // The two last buttons have different keys, so React puts a new button there when the upload
  // ends instead of turning the one for giving up into the one for replacing.
  return (
    <div className={styles.upload}>
      {isUnderWay && <ProgressBar percent={progress} name="上传进度" flat />}
      <p data-failed={hasFailed}>
        <span role="status">{id ? '已上传' : hasFailed ? '上传失败' : '上传中'}</span>
        {isUnderWay && ` ${progress}%`}
      </p>
      {hasFailed && <OutlinePillButton onClick={video.upload}>重试</OutlinePillButton>}
      {id ? (
        <OutlinePillButton key="replace" className={styles.replace} onClick={() => model.chooseVideo()}>
          更换视频
        </OutlinePillButton>
      ) : (
        <OutlinePillButton key="giveUp" onClick={() => model.giveUpVideo()}>
          取消
        </OutlinePillButton>
      )}
    </div>
  )
}
