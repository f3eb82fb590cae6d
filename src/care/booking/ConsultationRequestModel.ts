import { ClausePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { Listeners } from '../../platform/Listeners'
import { patients } from '../../session/patients'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { PersonalInfoPage } from '../../user/pages'
import { IllnessDescriptionPage } from '../pages'
import { BookingStepModel } from './BookingStepModel'

/** Nobody can be added to so many persons. */
const MOST_PERSONS = 6

/** Who is to be seen, and for what. */
export class ConsultationRequestModel extends BookingStepModel {
  patientId = this.args.request.jzrid
  visitedBefore = false
  disease = ''
  agreed = false
  /** Tells at which end of the form something is missing: large texts move it out of sight. */
  readonly missing = new Listeners<'start' | 'end'>()

  override start() {
    this.follow(patients)
    this.load()
  }

  load() {
    return this.busyWhile(() => patients.load())
  }

  get persons() {
    return patients.list
  }

  get canAdd(): boolean {
    return patients.isLoaded && this.persons.length < MOST_PERSONS
  }

  choose(patientId: number) {
    this.patientId = patientId
    this.notify()
  }

  add() {
    return this.once(async () => {
      await openPage(PersonalInfoPage, { patientId: 0 })
      await this.load()
    })
  }

  answer(visitedBefore: boolean) {
    this.visitedBefore = visitedBefore
    this.notify()
  }

  nameDisease(disease: string) {
    this.disease = disease
    this.notify()
  }

  agree(agreed: boolean) {
    this.agreed = agreed
    this.notify()
  }

  readConsent() {
    openPage(ClausePage, { title: '知情同意书', clauseId: 4 })
  }

  next() {
    const { request } = this.args
    const patient = this.persons.find(({ id }) => id === this.patientId)
    if (!patient) {
      this.missing.notify('start')
      return showToast('请选择就诊人')
    }
    if (patient.certification !== '1') {
      showAppDialog({
        title: '提示',
        message: '该联系人未认证，请先进行联系人认证',
        buttonMode: 1,
        confirmText: '确定',
      })
      return
    }
    if (!this.disease || !this.agreed) this.missing.notify('end')
    if (!this.disease) return showToast('请输入疾病名称')
    if (!this.agreed) return this.askForConsent()
    // Who goes on with the same doctor may have been called on another number.
    const knownTel = patient.id === request.jzrid ? request.tel : undefined
    Object.assign(request, {
      jzrid: patient.id,
      tel: knownTel ?? patient.tel,
      certification: patient.certification,
      sfjz: this.visitedBefore ? '1' : '2',
      jbmc: this.disease,
    })
    openPage(IllnessDescriptionPage, { request })
  }

  private askForConsent() {
    showAppDialog({
      title: '请阅读并同意',
      message: '《知情同意书》',
      buttonMode: 2,
      cancelText: '取消',
      confirmText: '确定',
      closeBeforeConfirm: true,
      onConfirm: () => this.readConsent(),
    })
  }
}
