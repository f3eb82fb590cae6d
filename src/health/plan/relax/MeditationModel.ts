import type { Page } from '../../../app/navigation/Page'
import { playingClip } from '../../../media/sound'
import { readStoredInt, writeStoredInt } from '../../../platform/stored'
import { PlanType } from '../PlanRecord'
import { RelaxationModel } from './RelaxationModel'
import type { Scene } from './SceneList'

const LAST_SCENE = 'Meditation'

export class MeditationModel extends RelaxationModel<void> {
  /** Music that comes late must not begin while the user is elsewhere. */
  private resting = false

  constructor(page: Page<void, void>) {
    super(page, {
      title: '冥想观呼吸',
      planType: PlanType.meditation,
      explanation: 'plan/view/meditation',
      usageEvent: 'qzvn_00008',
    })
  }

  toggle() {
    if (this.music === 'playing') this.rest()
    else this.goOn()
  }

  override async back() {
    if (await this.wantsToEnd()) this.close()
    else this.goOn()
  }

  protected rest() {
    this.resting = true
    this.pauseMusic()
  }

  private goOn() {
    this.resting = false
    this.playMusic()
  }

  protected sceneArrived(first: Scene) {
    const last = readStoredInt(LAST_SCENE)
    this.scene = this.scenes.items.find(({ id }) => id === last) ?? first
    if (!this.resting) this.playMusic()
    this.notify()
  }

  protected sceneChosen(scene: Scene) {
    this.scene = scene
    writeStoredInt(LAST_SCENE, scene.id ?? 0)
    playingClip.stop()
    this.goOn()
    this.notify()
  }
}
