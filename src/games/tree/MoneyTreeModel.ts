import { apiGet, apiPost, asObject } from '../../api'
import { DEVICE_LOST, ensureTrainerConnected, mayUseTrainer, sendDeviceCommand5 } from '../../device'
import {
  type BreathWaveProcessor,
  type CmH2O,
  type LitresPerSecond,
  ReportSource,
} from '../../measure/breath'
import { type TrainingDirection, TreeScoreRecordsPage } from '../../measure/pages'
import { HelpArticlePage } from '../../media/pages'
import { isDevicePromptSoundOn, setDevicePromptSound } from '../../media/speech'
import { openPage } from '../../navigation/navigator'
import { homeState } from '../../session/HomeViewModel'
import { currentPatient } from '../../session/patients'
import { userCenter } from '../../session/UserCenterModel'
import { PointsGoodsListPage } from '../../shop/pages'
import { askUser, showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showPointsRewardToast } from '../../ui/overlays/pointsReward'
import { showFailure, showToast } from '../../ui/overlays/toast'
import { GamePageModel } from '../group/GamePageModel'
import { openMicrophoneTrial } from '../openGames'
import { RankingsPage } from '../pages'
import { findGameRecord } from '../shared/findGameRecord'
import { chooseAfterHarvest } from './chooseAfterHarvest'
import { chooseDirection } from './chooseDirection'
import { Harvest } from './Harvest'
import { shakes } from './shakes'
import { showTreeUpgrade } from './showTreeUpgrade'
import { TreeMotion } from './TreeMotion'
import { MoneyTreeConfig } from './treeRecords'

/** So many samples of a breath shake the tree once. */
const SHAKING = 25

/** A tree that the player shakes with their breath, in groups. */
export class MoneyTreeModel extends GamePageModel<{ gameId: string }> {
  protected readonly game = {
    name: '摇钱树',
    consent: 'treaty_tree',
    guideSeen: 'TreeGif',
    news: 'trend_tree_talent',
  } as const
  readonly playerName = currentPatient()?.name ?? ''
  readonly motion = new TreeMotion()
  /** The one that's shaken, once it's loaded. */
  tree?: MoneyTreeConfig
  /** The group before is on its way to the back end. */
  isSaving = false

  private readonly gameId = Number(this.args.gameId)
  private consent = Promise.resolve(true)
  private firstTree = Promise.resolve(false)
  /** On its way to become the tree that's shaken. */
  private chosenLevel?: number
  private harvest?: Harvest
  private saved?: Promise<boolean>
  /** What the player hears of as soon as they look at the tree. */
  private news: { hasGrown?: boolean; harvest?: Harvest } = {}

  /** A tree can be chosen and a group begun. */
  get isIdle(): boolean {
    return !this.isPlaying && !this.isSaving
  }

  /** The harvest belongs to the group. */
  override get isMeasuring(): boolean {
    return !this.isIdle
  }

  /** Until a breath of the group is counted, the player can still change their mind. */
  get choosesDirection(): boolean {
    return this.isIdle || (this.isPlaying && this.remaining === this.group!.plan.breathCount)
  }

  /** Of the group last begun. */
  get direction(): TrainingDirection | undefined {
    return this.group?.plan.trainModel
  }

  get remaining(): number | undefined {
    return this.isIdle ? this.tree?.breathe_count : this.group?.run.remaining
  }

  get level(): number {
    return this.chosenLevel ?? this.tree?.level ?? 1
  }

  get openLevels(): number {
    return this.tree?.profile.tree_last_level ?? 1
  }

  get hasSound(): boolean {
    return isDevicePromptSoundOn()
  }

  override start() {
    super.start()
    this.follow(userCenter)
    if (!this.gameId) {
      showToast('无游戏数据')
      return this.close()
    }
    this.consent = this.acceptsRisk()
    this.firstTree = this.loadTree()
    this.loadRankingNews()
  }

  override uncovered() {
    super.uncovered()
    this.tellNews()
  }

  override async back() {
    const hasBegun = this.isPlaying && this.group!.run.hasBegun
    const question = hasBegun ? '您还未完成训练，确定退出训练吗' : '确定退出训练吗？'
    if (await askUser({ message: question, barrierDismissible: false })) await this.leave()
  }

  async selectLevel(level: number) {
    if (!this.tree || !this.isIdle || level === this.level || level > this.openLevels) return
    this.chosenLevel = level
    this.notify()
    const change = async () => {
      await apiPost('game/swordsman/changetree', { game_record_id: this.args.gameId, tree_id: level })
      await this.loadTree()
    }
    try {
      await whileLoading(change())
    } finally {
      this.chosenLevel = undefined
      this.notify()
    }
  }

  async chooseDirection() {
    if (!this.choosesDirection || !(await whileLoading(this.firstTree))) return
    const direction = await chooseDirection(this.direction)
    if (direction && this.choosesDirection) await this.shake(direction)
  }

  showHowTo() {
    return this.once(() => this.showGuide(this.direction === 3, true))
  }

  toggleSound() {
    setDevicePromptSound(!this.hasSound)
    this.notify()
  }

  openShop() {
    openPage(PointsGoodsListPage)
  }

  openScores() {
    openPage(TreeScoreRecordsPage, { selectLevel: this.level, unLockLevel: this.openLevels })
  }

  openRanking() {
    this.hasRankingNews = false
    openPage(RankingsPage, { showTabBar: false, skillBoardFlag: false, initialKey: 'tree' })
  }

  openInstructions() {
    openPage(HelpArticlePage, { title: '摇钱树说明', id: 38 })
  }

  openMicrophoneTrial() {
    return this.once(openMicrophoneTrial)
  }

  protected override groupBegins() {
    const game_record_id = homeState.skillRecord?.game_record_id
    apiPost('game/swordsman/treetrain', { game_record_id })
  }

  protected override breathes(point: number, _pressure: CmH2O, _flow: LitresPerSecond) {
    if (point % SHAKING) return
    this.motion.shake()
    this.motion.dropCoin()
  }

  protected takeBreath(breath: BreathWaveProcessor) {
    const { run } = this.group!
    this.harvest!.claim(breath, run.result, run.remaining === 0)
  }

  protected groupDone() {
    this.endGroup()
  }

  protected endAfterHalt() {
    this.endGroup()
  }

  /** A group that is being saved needs no trainer, and while nobody plays, another page may well connect another one. */
  protected async trainerLost() {
    if (!this.isPlaying && (this.isCovered || this.isSaving)) return
    this.group?.run.end()
    showToast(DEVICE_LOST)
    await showAppDialog({
      message: DEVICE_LOST,
      buttonMode: 1,
      allowBack: false,
      barrierDismissible: false,
    }).closed
    await this.leave()
  }

  protected endAfterFault() {
    this.leave()
  }

  private shake(trainModel: TrainingDirection) {
    return this.once(async () => {
      this.group?.run.end()
      this.notify()
      if (!(await this.consent) || !(await findGameRecord())) return
      if (!this.tree?.breathe_count) return showToast('数据错误，请刷新重试。')
      if (!(await ensureTrainerConnected()) || !(await mayUseTrainer(shakes[trainModel].use))) return
      await this.showGuide(trainModel === 3)
      const { target_load, breathe_count, difficulty_level } = this.tree!
      this.motion.clearCoins()
      this.saved = undefined
      this.harvest = new Harvest({ gameId: this.gameId, trainModel, isWatched: () => !this.disposed })
      this.begin({
        trainModel,
        trainType: 2,
        level: target_load,
        breathCount: breathe_count,
        difficulty: difficulty_level,
        source: ReportSource.tree,
      })
    })
  }

  /** Once the group is saved, the beans and the trees are as the back end counts them, and only then the player hears of it. */
  private async endGroup() {
    this.isSaving = true
    this.notify()
    if (await this.save()) {
      await userCenter.refreshUserInfo()
      if (await this.loadTree()) this.news.harvest = this.harvest
    }
    this.isSaving = false
    this.notify()
    await this.tellNews()
  }

  /** Once for each group, whoever ends it. Answers whether it has a report now. */
  private save(): Promise<boolean> {
    this.group!.run.end()
    this.saved ??= this.saveHarvest(this.tree!.level)
    return this.saved
  }

  private async saveHarvest(level: number): Promise<boolean> {
    await this.harvest!.isIn()
    const outcome = await this.saveGroup()
    if (!outcome?.reportId) return false
    await apiPost('game/swordsman/record', {
      game_record_id: this.gameId,
      type: 3,
      raw_record_id: String(outcome.reportId),
      data_id: String(level),
      skill_type: this.direction === 3 ? 1 : 2,
    })
    return true
  }

  /** Saves what was breathed, and closes the game. Whoever doesn't want to wait for that needn't. */
  private async leave() {
    if (this.disposed) return
    sendDeviceCommand5()
    try {
      if (this.group) await whileLoading(this.save(), { text: '保存中...', showText: true, autoClose: false })
    } finally {
      this.close(this.taskPoints)
    }
  }

  /** Answers whether there's a tree. Without one there's no game. */
  private async loadTree(): Promise<boolean> {
    const query = { game_record_id: this.args.gameId }
    const reply = await apiGet('game/swordsman/jointree', query, { signal: this.signal })
    try {
      this.tree = MoneyTreeConfig.fromJson(asObject(reply.orThrow('出错了..'))?.tree)
    } catch (error) {
      showFailure(error)
      this.close(this.taskPoints)
      return false
    }
    this.news.hasGrown ||= this.tree.profile.tree_upgrade !== 0
    this.notify()
    if (this.isIdle) this.tellNews()
    return true
  }

  private async tellNews() {
    if (this.isCovered || !(await this.consent)) return
    const { hasGrown, harvest } = this.news
    this.news = {}
    if (hasGrown) await showTreeUpgrade(this.openLevels)
    if (!harvest || this.disposed) return
    const next = await chooseAfterHarvest(harvest.beans)
    if (!next) return
    if (next === 'rest') this.close()
    else this.shake(next)
    if (this.taskPoints) showPointsRewardToast(this.taskPoints, '任务完成')
    this.taskPoints = 0
  }
}
