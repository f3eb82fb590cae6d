import { readUserId } from '../../api/identity'
import { sendUsageEvent } from '../../api/sendUsageEvent'
import { deviceManager, ensureTrainerConnected, mayUseTrainer } from '../../device'
import { openBirdGame } from '../../games'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { writeStoredBool } from '../../platform/stored'
import { keepScreenOn } from '../../platform/wakeLock'
import { currentPatient, ensurePatient, patients } from '../../session/patients'
import { checkHaveCacheAndShowDialog, isNetworkReachable, ReportSavedEvent, trainingTypes } from '../../store'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { ReportSource } from '../breath'
import {
  InhalerTrainingScreen,
  type TrainingArgs,
  type TrainingDirection,
  VibrationTherapyScreen,
} from '../pages'
import { acceptsTrainingRisk } from '../trainer/acceptsTrainingRisk'
import { startTraining } from '../training/startTraining'
import { prescribedFor, reportOwnChoice } from './planSuggestion'
import { Trainee } from './Trainee'
import { readTrainConfig, type TrainConfig, writeTrainConfig } from './trainConfig'

/** Whoever has stayed for so long knows the page. */
const KNOWN_AFTER = 20_000

const firstConfig: TrainConfig = { level: 1, trainType: 1, load: 6, breathCount: 6 }

export class TrainingSetupModel extends PageModel<{ purpose: 'train' | 'bird' }> {
  chosen: TrainingDirection | 'inhaler' = 3
  config = firstConfig
  /** Whoever is measured, if anybody. */
  trainee?: Trainee
  private consent = Promise.resolve(true)
  private suggestionLoaded = Promise.resolve()
  private warned = false

  override start() {
    this.own(keepScreenOn())
    this.after(KNOWN_AFTER, () => writeStoredBool(`TrainDioShowSel${readUserId()}`, true))
    this.follow(deviceManager)
    this.on(ReportSavedEvent, () => this.trainee?.loadLastTraining())
    this.follow(patients, () => currentPatient()?.id !== this.trainee?.id && this.takePerson())
    this.takePerson()
    sendUsageEvent('qzvn_00002')
  }

  /** Loads what concerns whoever is measured now. The page can be used meanwhile. */
  private takePerson() {
    // What is chosen before it's known who trains is theirs.
    const isTheirs = !this.trainee && this.config !== firstConfig
    this.trainee?.dispose()
    const id = currentPatient()?.id
    const trainee = id ? this.part(new Trainee(id)) : undefined
    this.trainee = trainee
    this.warned = false
    if (isTheirs) this.choose({})
    else this.showLast()
    if (!trainee) return
    this.follow(trainee)
    this.consent = this.acceptsRisk(trainee)
    this.consent.then(() => trainee.showStatusMessage())
    trainee.inhalers.load()
    trainee.loadLastTraining()
    this.suggestionLoaded = trainee.loadSuggestion().then(() => this.followSuggestion())
  }

  /** Who refuses can't stay. */
  private async acceptsRisk({ id, signal }: Trainee): Promise<boolean> {
    const accepted = await acceptsTrainingRisk(id, 'treaty_skill', signal)
    if (!accepted) this.close()
    return accepted
  }

  /**
   * The doctor's figures take the place of the patient's own, whenever they come. The phone keeps only what somebody has
   * chosen or trained with.
   */
  private followSuggestion() {
    const prescribed = prescribedFor(this.chosen, this.trainee?.suggestion)
    if (!prescribed) return
    const { target_load_now: load, breathe_count: breathCount } = prescribed
    this.show({ trainType: 2, load, breathCount })
  }

  private show(changes: Partial<TrainConfig>) {
    this.config = { ...this.config, ...changes }
    this.notify()
  }

  /** Each direction has the settings that this person has used last. */
  private showLast() {
    const direction = this.chosen === 4 ? 4 : 3
    this.config = (this.trainee && readTrainConfig(direction, this.trainee.id)) ?? firstConfig
    this.notify()
  }

  /** What is chosen is there again the next time. */
  choose(changes: Partial<TrainConfig>) {
    this.show(changes)
    if (this.trainee && this.chosen !== 'inhaler') writeTrainConfig(this.chosen, this.config, this.trainee.id)
  }

  chooseMode(trainType: TrainConfig['trainType']) {
    this.choose({ trainType })
    this.warnOfPlan()
  }

  chooseDirection(direction: TrainingDirection) {
    if (direction === this.chosen) return
    this.chosen = direction
    this.showLast()
    this.followSuggestion()
  }

  chooseInhalerTraining() {
    return this.once(async () => {
      if (!(await networkIsThere())) return
      this.chosen = 'inhaler'
      this.notify()
    })
  }

  /** Says once that a doctor's figures are about to be changed. */
  warnOfPlan() {
    if (this.warned || !this.trainee?.suggestion) return
    this.warned = true
    showAppDialog({ message: '调整后会改变训练计划数值，请知晓！', buttonMode: 1 })
  }

  begin() {
    return this.once(async () => {
      if (!(await this.mayTrain())) return
      if (this.chosen === 'inhaler') await this.beginInhalerTraining()
      else await this.beginTraining(this.chosen)
    })
  }

  openVibrationTherapy() {
    return this.once(async () => {
      if (!(await this.mayTrain())) return
      if (!(await ensureTrainerConnected({ goesOn: false }))) return
      if (await mayUseTrainer('rct')) await openPage(VibrationTherapyScreen)
    })
  }

  /** What every start asks, whatever is trained. Results that wait on the phone come first. */
  private async mayTrain(): Promise<boolean> {
    const patient = await ensurePatient()
    if (!patient || !(await whileLoading(this.consent))) return false
    if (await checkHaveCacheAndShowDialog(patient.id, trainingTypes)) return false
    return networkIsThere()
  }

  private async beginTraining(trainModel: TrainingDirection) {
    await whileLoading(this.suggestionLoaded)
    const { trainee, config } = this
    const { trainType, level, load, breathCount } = config
    const training: TrainingArgs = {
      trainModel,
      trainType,
      level: trainType === 1 ? level : load,
      breathCount,
      source: ReportSource.setup,
    }
    const mayStart = async () => {
      // Somebody else was chosen while a trainer was looked for: these figures aren't theirs.
      if (!trainee || trainee !== this.trainee) return false
      if (!(await mayUseTrainer(trainModel === 3 ? 'inhale' : 'exhale'))) return false
      const begins = () => trainingBegins(trainee, config, training)
      if (this.args.purpose === 'bird') {
        await openBirdGame({ ...training, source: ReportSource.bird, difficulty: level }, begins)
        return false
      }
      begins()
      return true
    }
    await startTraining(training, { goesOn: true, mayStart })
  }

  private async beginInhalerTraining() {
    const inhaler = this.trainee?.inhalers.chosen
    if (!inhaler) return showToast('请先选择吸入装置')
    if (!(await ensureTrainerConnected({ goesOn: false }))) return
    const refuse = () => showToast('当前设备不支持该功能,请更换设备')
    if (await mayUseTrainer('medicine_train', refuse)) await openPage(InhalerTrainingScreen, { inhaler })
  }
}

/** Whoever trains with the doctor's figures goes on with them when the plan is over. The plan learns of others. */
function trainingBegins({ id, suggestion }: Trainee, config: TrainConfig, training: TrainingArgs) {
  writeTrainConfig(training.trainModel, config, id)
  if (suggestion) reportOwnChoice(id, suggestion, training)
}

async function networkIsThere(): Promise<boolean> {
  const reachable = await whileLoading(isNetworkReachable)
  if (!reachable) showToast('当前网络状态不佳,请检查网络')
  return reachable
}
