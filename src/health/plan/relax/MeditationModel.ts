import type { Page } from '../../../navigation/Page'
import { readStoredInt, writeStoredInt } from '../../../platform/stored'
import { RelaxationModel } from './RelaxationModel'
import { meditation } from './relaxations'
import type { Scene } from './SceneList'

const LAST_SCENE = 'Meditation'

export class MeditationModel extends RelaxationModel<void> {
  /** Music that comes late must not begin while the user is elsewhere. */
  private resting = false

  constructor(page: Page<void, void>) {
    super(page, meditation)
  }

  /** The scene chosen last is heard from its beginning, whatever was heard before. */
  play() {
    this.resting = false
    this.showLastScene()
    this.playMusic({ anew: true })
  }

  override async back() {
    if (await this.wantsToEnd()) this.close()
    else if (!this.disposed) {
      this.resting = false
      this.playMusic()
    }
  }

  protected rest() {
    this.resting = true
    this.pauseMusic()
  }

  protected sceneArrived(first: Scene) {
    this.scene = first
    this.showLastScene()
    if (!this.resting) this.playMusic()
  }

  protected sceneChosen(scene: Scene) {
    this.scene = scene
    writeStoredInt(LAST_SCENE, scene.id ?? 0)
    this.play()
  }

  /** It may stand on a page of scenes that comes later. */
  private showLastScene() {
    const last = readStoredInt(LAST_SCENE)
    this.scene = this.scenes.items.find(({ id }) => id === last) ?? this.scene
    this.notify()
  }
}
