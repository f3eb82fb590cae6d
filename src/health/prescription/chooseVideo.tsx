import { ChoiceButton } from '../../ui/controls/buttons'
import { showAppDialog } from '../../ui/overlays/appDialog'
import styles from './chooseVideo.module.css'
import type { PrescribedTask } from './PrescribedTask'

type Video = PrescribedTask['videos'][number]

/** An exercise can be done in several ways, with a video for each. */
export async function chooseVideo(videos: readonly Video[]): Promise<Video | undefined> {
  if (videos.length < 2) return videos[0]
  let chosen: Video | undefined
  const dialog = showAppDialog({
    title: '请选择训练模式',
    content: (
      <div className={styles.videos}>
        {videos.map((video, at) => (
          <ChoiceButton
            key={at}
            onClick={() => {
              chosen = video
              dialog.close()
            }}
          >
            {video.name}
          </ChoiceButton>
        ))}
      </div>
    ),
  })
  await dialog.closed
  return chosen
}
