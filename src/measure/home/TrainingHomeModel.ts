import { type BannerAd, fetchBanners, hadBanners } from '../../api/banners'
import { deviceManager, linkDevicesToHome, sendPatients, switchPatient } from '../../device'
import { TrainerConnectPage } from '../../device/pages'
import { PrescriptionPage } from '../../health/prescription/pages'
import { GeneralWebPage } from '../../media/pages'
import { reportSpeechCapabilities, textSpeaker } from '../../media/speech'
import { MessageCentrePage } from '../../navigation/appPages'
import { openPage } from '../../navigation/navigator'
import type { TabModel } from '../../navigation/tabModule'
import { HomeTab, HomeTabSelectedEvent } from '../../session/events'
import { homeState } from '../../session/HomeViewModel'
import { currentPatient, patients } from '../../session/patients'
import { ensureLoggedIn, isLoggedIn } from '../../session/session'
import {
  type CacheType,
  checkHaveCacheAndShowDialog,
  testTypes,
  trainingTypes,
  uploadAllCacheData,
} from '../../store'
import { BaseModel } from '../../ui/BaseModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { AccountInfoPage } from '../../user/pages'
import { ensureOrAddPatient } from '../../user/persons'
import { InhalerDeviceChoiceScreen, RespiratoryTestMenu, TrainingSetupScreen } from '../pages'
import { choosePatient } from './choosePatient'

/** Nothing is spoken before a test, and the start needs the phone for itself. */
const VOICE_COMES_AFTER = 3_000

/** The way into every measurement and training, each of them for the person chosen here. */
export class TrainingHomeModel extends BaseModel implements TabModel {
  /** Not there yet; their room is kept if there were some the last time. */
  banners?: readonly BannerAd[] = hadBanners('home') ? undefined : []

  start() {
    for (const shown of [patients, deviceManager, homeState]) this.follow(shown)
    linkDevicesToHome(this)
    // A trainer that was connected before the login has yet to learn whom this user measures.
    sendPatients()
    this.on(HomeTabSelectedEvent, ({ tab }) => tab === HomeTab.start && this.reload())
    this.loadBanners()
    this.after(VOICE_COMES_AFTER, async () => {
      reportSpeechCapabilities()
      const instructions = await import('../inhaler/inhalation/instructions').catch(() => undefined)
      if (instructions) textSpeaker().preloadPrompts(instructions.inhalerPrompts())
    })
  }

  /** The persons may have changed; banners come once. */
  reload() {
    if (isLoggedIn()) this.loadPersons()
    if (!this.banners) this.loadBanners()
  }

  /** Loads the persons and what the one measured has reached so far. */
  async loadPersons() {
    const loaded = await patients.load()
    if (loaded) sendPatients()
    if (!loaded && patients.failure) showToast(patients.failure)
    if (loaded) await homeState.loadGameProfile()
  }

  addPerson() {
    return this.withPerson(() => {})
  }

  /** Offers all persons below the name of the one measured, who may have been chosen on a page that knew them earlier. */
  choosePatient(name: Element) {
    return this.once(async () => {
      if (!patients.isLoaded) await whileLoading(() => this.loadPersons())
      const { current, list } = patients
      // The load has said why it failed.
      if (!current || list.length === 0) return
      const person = await choosePatient(list, list[patients.indexOf(current)], name)
      if (person) await switchPatient(person)
    })
  }

  async managePersons() {
    if (!ensureLoggedIn()) return
    await openPage(AccountInfoPage)
    await this.loadPersons()
    if (!patients.failure && currentPatient() && !homeState.skillRecord) {
      showToast('数据错误，请刷新重试。')
    }
  }

  openMessages() {
    if (ensureLoggedIn()) openPage(MessageCentrePage)
  }

  uploadUnsent() {
    return this.withPerson((patientId) => uploadAllCacheData(patientId))
  }

  connectTrainer() {
    return openPage(TrainerConnectPage)
  }

  openTests() {
    return this.measure(testTypes, () => openPage(RespiratoryTestMenu), '检测')
  }

  openTraining() {
    return this.measure(trainingTypes, () => openPage(TrainingSetupScreen, { purpose: 'train' }))
  }

  openInhalerAssessment() {
    return this.measure(['CacheTypeMedicneTraining'], () => openPage(InhalerDeviceChoiceScreen))
  }

  openPrescription() {
    return this.withPerson(() => openPage(PrescriptionPage, { kind: 'tasks' }))
  }

  openBanner({ ad_associate_url: url, ad_description: title }: BannerAd) {
    if (url) openPage(GeneralWebPage, { url, title })
  }

  private async loadBanners() {
    this.banners = (await fetchBanners('home', this.signal)) ?? this.banners
    this.notify()
  }

  /** Results that still wait to be uploaded come first. */
  private measure(unsent: readonly CacheType[], open: () => unknown, typeName?: string) {
    return this.withPerson(async (patientId) => {
      if (!(await checkHaveCacheAndShowDialog(patientId, unsent, { typeName }))) open()
    })
  }

  private withPerson(run: (patientId: number) => unknown) {
    return this.once(async () => {
      const person = await ensureOrAddPatient(() => this.loadPersons())
      if (person) return run(person.id)
    })
  }
}
