import { HomeTabSelectedEvent } from '../../app/events'
import type { TabModel } from '../../app/home/tabs'
import { currentPatient, measuredPersons } from '../../app/measuredPersons'
import { openPage } from '../../app/navigation/navigator'
import { showNotAvailable } from '../../app/navigation/notAvailable'
import { navigateTo } from '../../app/routes'
import { ensureLoggedIn, isLoggedIn } from '../../app/session'
import { deviceManager, linkDevicesToHome, sendMeasuredPersons, sendSelectedContact } from '../../device'
import { GeneralWebPage } from '../../media/pages'
import { reportSpeechCapabilities, textSpeaker } from '../../media/speech'
import { writeStoredInt } from '../../platform/stored'
import { type CacheType, checkHaveCacheAndShowDialog, uploadAllCacheData } from '../../store'
import { BaseModel } from '../../ui/BaseModel'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { AccountInfoPage, PersonalInfoPage } from '../../user/pages'
import { type PersonRecord, readPerson } from '../../user/persons/personMeasured'
import { fetchHomeBanners, type HomeBanner } from './HomeBanner'

/** The way into every measurement and training, each of them for the person chosen here. */
export class TrainingHomeModel extends BaseModel implements TabModel {
  banners: readonly HomeBanner[] = []

  start() {
    this.own(measuredPersons.subscribe(() => this.notify()))
    this.own(deviceManager.subscribe(() => this.notify()))
    linkDevicesToHome(this)
    this.on(HomeTabSelectedEvent, ({ tab }) => tab === 0 && isLoggedIn() && this.loadPersons())
    this.loadBanners()
    reportSpeechCapabilities()
    textSpeaker().preloadPrompts()
  }

  readonly loadPersons = async () => {
    const loaded = await measuredPersons.load()
    if (loaded && deviceManager.bleDeviceOfType()) sendMeasuredPersons()
    if (!loaded && measuredPersons.failure) showToast(measuredPersons.failure)
  }

  choosePerson(person: PersonRecord) {
    measuredPersons.choose(person)
    writeStoredInt('CareModeContactId', readPerson(person).id)
    if (deviceManager.bleDeviceOfType()) sendSelectedContact(measuredPersons.indexOf(person))
  }

  readonly addPerson = async () => {
    if (!ensureLoggedIn()) return
    await openPage(PersonalInfoPage, { patientId: 0 })
    await this.loadPersons()
  }

  readonly managePersons = async () => {
    if (!ensureLoggedIn()) return
    await openPage(AccountInfoPage)
    await this.loadPersons()
  }

  readonly uploadUnsent = () => this.withPerson((personId) => uploadAllCacheData(personId))

  readonly connectTrainer = () => navigateTo('/wodebind_device')

  readonly openTests = () =>
    this.measure(
      ['CacheTypeTestIn', 'CacheTypeTestOut', 'CacheTypePCF'],
      async () => openPage((await import('../pages')).RespiratoryTestMenu),
      '检测',
    )

  readonly openTraining = () =>
    this.measure(['CacheTypeTrain', 'CacheTypeVibration', 'CacheTypeTrainingMedicne'], () =>
      navigateTo('/wodetrain_config?for_type=train'),
    )

  readonly openInhalerAssessment = () => this.measure(['CacheTypeMedicneTraining'], showNotAvailable)

  readonly openPrescription = () => this.withPerson(showNotAvailable)

  openBanner({ ad_associate_url: url, ad_description: title }: HomeBanner) {
    if (url) openPage(GeneralWebPage, { url, title })
  }

  private async loadBanners() {
    this.banners = await fetchHomeBanners()
    this.notify()
  }

  /** Results that still wait to be uploaded come first. */
  private measure(unsent: readonly CacheType[], open: () => unknown, typeName?: string) {
    return this.withPerson((personId) => {
      if (!checkHaveCacheAndShowDialog(personId, unsent, { typeName })) open()
    })
  }

  /** Whoever isn't logged in, or has nobody to measure yet, is led there instead. */
  private async withPerson(run: (personId: number) => unknown) {
    if (!ensureLoggedIn()) return
    if (!measuredPersons.current) await whileLoading(this.loadPersons)
    const person = currentPatient()
    if (person) run(person.id)
    else if (!measuredPersons.failure) {
      showToast('请先完善用户基本信息')
      await this.addPerson()
    }
  }
}
