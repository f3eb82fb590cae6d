import { sendUsageEvent } from '../../../api/sendUsageEvent'
import { playingClip } from '../../../media/sound'
import { type Page, PageModel } from '../../../navigation/Page'
import { onVisibilityChange } from '../../../platform/visibility'
import { keepScreenOn } from '../../../platform/wakeLock'
import { askUser } from '../../../ui/overlays/appDialog'
import { showInvitation } from '../showInvitation'
import { chooseScene } from './chooseScene'
import { openExplanation, type Relaxation } from './relaxations'
import { type Scene, SceneList } from './SceneList'

/** What meditation and sleep-aid breathing have in common: a scene with its music, which rests whenever the user is away. */
// biome-ignore lint/suspicious/noExplicitAny: a mere `RelaxationModel` is any of them, whatever its page takes
export abstract class RelaxationModel<Args = any> extends PageModel<Args> {
  readonly scenes: SceneList
  /** The one that is seen and heard. */
  scene?: Scene

  constructor(
    page: Page<Args, void>,
    readonly relaxation: Relaxation,
  ) {
    super(page)
    this.scenes = this.part(new SceneList(relaxation.planType))
  }

  override start() {
    this.own(keepScreenOn())
    this.own(() => playingClip.stop())
    this.own(onVisibilityChange((hidden) => hidden && this.rest()))
    this.follow(this.scenes)
    this.follow(playingClip, () => this.musicChanged())
    this.loadScenes()
    sendUsageEvent(this.relaxation.usageEvent)
  }

  readonly loadScenes = async () => {
    await this.scenes.initData()
    const first = this.scenes.items[0]
    if (first && !this.disposed) this.sceneArrived(first)
  }

  /** The user turns to something else. */
  protected abstract rest(): void

  /** The first one of the list has come. */
  protected abstract sceneArrived(first: Scene): void

  protected abstract sceneChosen(scene: Scene): void

  protected musicChanged() {
    this.notify()
  }

  /** How the scene's music fares. Other pages may have another clip played meanwhile. */
  get music(): typeof playingClip.state | undefined {
    return playingClip.clip && playingClip.clip === this.scene?.music ? playingClip.state : undefined
  }

  protected playMusic({ anew = false } = {}) {
    if (this.scene?.music) playingClip.play(this.scene.music, { loop: true, anew })
    else playingClip.stop()
  }

  protected pauseMusic() {
    if (this.music) playingClip.pause()
  }

  override covered() {
    this.rest()
  }

  chooseScene() {
    return this.once(async () => {
      const scene = await chooseScene(this.scenes, this.scene)
      if (scene) this.sceneChosen(scene)
    })
  }

  explain() {
    return openExplanation(this.relaxation)
  }

  share() {
    this.rest()
    return this.once(showInvitation)
  }

  /** Whether the user wants to end what they do, which rests meanwhile. */
  protected wantsToEnd(): Promise<boolean> {
    this.rest()
    return askUser({
      title: '结束训练',
      message: '结束当前练习将无法保存数据，确定要结束训练吗？',
      cancelText: '再练一会',
      confirmText: '结束练习',
      barrierDismissible: false,
    })
  }
}
