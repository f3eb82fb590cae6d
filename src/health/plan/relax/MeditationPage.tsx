/*
 * Plays the music of a scene for meditation and shows how far it is. The model follows both the
 * list of scenes and the playing clip and passes their changes on, so this page redraws with them.
 * The position and length are read straight from the clip at each drawing.
 */
import { playingClip } from '../../../media/sound'
import { pageModule } from '../../../navigation/Page'
import { twoDigits } from '../../../platform/dates'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import { ScenePicture } from './chooseScene'
import { MeditationModel } from './MeditationModel'
import styles from './MeditationPage.module.css'
import { PlayButton } from './PlayButton'
import { MissingScene, RelaxationFrame } from './RelaxationFrame'

function MeditationPage({ model }: { model: MeditationModel }) {
  // Undefined while the player holds no clip or one that isn't this scene's. The clock then stands
  // at zero instead of showing the times of foreign music.
  const { scene, music } = useModel(model)
  return (
    <RelaxationFrame model={model}>
      <div className={styles.page}>
        {scene ? (
          <button type="button" className={styles.scene} onClick={() => model.chooseScene()}>
            <span className={styles.name}>{phrases(scene.name)}</span>
            {scene.picture && (
              <span className={styles.thumbnail}>
                <ScenePicture scene={scene} />
              </span>
            )}
          </button>
        ) : (
          <MissingScene model={model} />
        )}
        <p className={styles.clock}>
          {clock(music ? playingClip.position : 0)}
          <small>/{clock(music ? playingClip.length : 0)}</small>
        </p>
        <PlayButton name="从头播放音乐" onClick={() => model.play()} />
        <p className={styles.note} role="status">
          {scene && !scene.music && '此场景没有音乐'}
          {music === 'failed' && '音乐没有播放，点击按钮重试'}
        </p>
      </div>
    </RelaxationFrame>
  )
}

/**
 * For 125 seconds the parts are 2.083… and 5. They are handed to twoDigits unrounded.
 */
const clock = (seconds: number) => [seconds / 60, seconds % 60].map(twoDigits).join(':')

export default pageModule(MeditationModel, MeditationPage)
