/*
 * Lets the user pick a scene from a sheet at the bottom. The overlay carries the answer: closing
 * it with a scene settles `closed` with that scene, and the cross closes it with nothing. The list
 * is the caller's own SceneList, so pages loaded here stay in it after the sheet is gone.
 */
import { X } from 'lucide-react'
import { fullImageUrl } from '../../../api/imageUrl'
import { NetworkImageView } from '../../../ui/controls/NetworkImageView'
import { ListLoadFooter } from '../../../ui/lists/ListLoadFooter'
import { type Overlay, showModalDialog } from '../../../ui/overlays/overlay'
import { useModel } from '../../../ui/useModel'
import type { Scene, SceneList } from './SceneList'
import styles from './SceneSheet.module.css'

/** Offers all scenes. Answers nothing when none was chosen. */
export const chooseScene = (scenes: SceneList, current?: Scene) =>
  showModalDialog<Scene>((sheet) => <SceneSheet sheet={sheet} scenes={scenes} current={current} />, {
    place: 'bottom',
  }).closed

/**
 * The sheet is passed in whole because the cross and the scenes close it in different ways.
 */
interface SceneSheetProps {
  sheet: Overlay<Scene>
  scenes: SceneList
  current?: Scene
}

/**
 * Subscribes to the list, so scenes that are loaded by the footer appear while the sheet is open.
 * The current scene is recognised as the same object, not by its id, so it must come from this
 * very list to be marked.
 */
function SceneSheet({ sheet, scenes, current }: SceneSheetProps) {
  const { items, footer } = useModel(scenes)
  return (
    <div className={styles.sheet} role="dialog" aria-modal aria-label="场景分类">
      <header className={styles.header}>
        <h2>场景分类</h2>
        <button type="button" aria-label="关闭" onClick={() => sheet.close()}>
          <X size={24} />
        </button>
      </header>
      <div className={styles.scenes}>
        <ul>
          {items.map((scene, at) => (
            <li key={at}>
              <button
                type="button"
                className={styles.scene}
                aria-pressed={scene === current}
                onClick={() => sheet.close(scene)}
              >
                <ScenePicture scene={scene} />
                {scene.name}
              </button>
            </li>
          ))}
        </ul>
        <ListLoadFooter state={footer} onLoadMore={() => scenes.loadMore()} />
      </div>
    </div>
  )
}

/** A small round picture. */
export function ScenePicture({ scene: { picture } }: { scene: Scene }) {
  // An empty picture gets a placeholder, and no address is built from it.
  if (!picture) return <span className={styles.noPicture} />
  return (
    <span className={styles.picture}>
      <NetworkImageView src={fullImageUrl(picture)} width="100%" height="100%" />
    </span>
  )
}
