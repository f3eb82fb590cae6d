/*
 * Asks for a scene in a sheet and draws the small pictures that the meditation page uses too. The
 * answer travels through the sheet: a tap hands the scene to its close function, which settles the
 * promise that the caller awaits. The list belongs to the caller and keeps what is loaded here.
 */
import { fullImageUrl } from '../../../api/imageUrl'
import { NetworkImageView } from '../../../ui/controls/NetworkImageView'
import { ListLoadFooter } from '../../../ui/lists/ListLoadFooter'
import { showSheet } from '../../../ui/overlays/showSheet'
import { useModel } from '../../../ui/useModel'
import styles from './chooseScene.module.css'
import type { Scene, SceneList } from './SceneList'

/** Offers all scenes. Answers nothing when none was chosen. */
export const chooseScene = (scenes: SceneList, current?: Scene) =>
  showSheet<Scene>(
    '场景分类',
    (sheet) => <Scenes scenes={scenes} current={current} onChoose={sheet.close} />,
    { className: styles.sheet },
  ).closed

/**
 * Knows nothing of the sheet, only whom to tell. `onChoose` is the sheet's close function, passed
 * on bare, so that must work without its object.
 */
interface ScenesProps {
  scenes: SceneList
  current?: Scene
  onChoose: (scene: Scene) => void
}

/**
 * Draws again whenever the list changes, as after loading more. Only the identical object is
 * marked as current.
 */
function Scenes({ scenes, current, onChoose }: ScenesProps) {
  const { items, footer } = useModel(scenes)
  return (
    <div className={styles.scenes}>
      <ul>
        {items.map((scene, at) => (
          <li key={at}>
            <button
              type="button"
              className={styles.scene}
              aria-pressed={scene === current}
              onClick={() => onChoose(scene)}
            >
              <ScenePicture scene={scene} />
              {scene.name}
            </button>
          </li>
        ))}
      </ul>
      <ListLoadFooter state={footer} onLoadMore={() => scenes.loadMore()} />
    </div>
  )
}

/** A small round picture. */
export function ScenePicture({ scene: { picture } }: { scene: Scene }) {
  // Scenes without a picture have '' here, which must not be made into an image address.
  if (!picture) return <span className={styles.noPicture} />
  return (
    <span className={styles.picture}>
      <NetworkImageView src={fullImageUrl(picture)} width="100%" height="100%" />
    </span>
  )
}
