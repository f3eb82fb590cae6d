import { apiPost } from '../../../api'
import { localDate, localTime } from '../../../platform/dates'
import { hideKeyboard } from '../../../platform/hideKeyboard'
import { currentPatient, patients } from '../../../session/patients'
import { BaseModel } from '../../../ui/BaseModel'
import type { Overlay } from '../../../ui/overlays/overlay'
import { showToast } from '../../../ui/overlays/toast'
import { isMobilePhoneNumber } from '../../../ui/texts/phoneNumber'
import type { Medication } from '../actionPlan/actionPlanRecords'
import { saveMedicationTaken } from './saveMedicationTaken'
import { showEmergencyContactDialog } from './showEmergencyContactDialog'
import type { Zone } from './zones'

/** When a dose of this day counts as taken, to the minute: today that's now. */
export function doseTime(day: string, now = new Date()): string {
  return day === localDate(now) ? localTime(now).slice(0, 'yyyy-MM-dd HH:mm'.length) : `${day} 00:00`
}

interface DosesOptions {
  /** What a dose is dated, asked for at each one: a day, or `doseTime` of it. */
  date: () => string
  planId: () => number
}

/** Records the doses of an action plan. Nobody uses one without somebody to call in an emergency. */
export class Doses extends BaseModel {
  /** The number typed as the emergency contact, as long as the page is open. */
  emergencyNumber = ''
  /** The zones that are open in `PlanMedications`. */
  openZones: readonly Zone[] = [1]
  private readonly underWay = new Set<string>()

  constructor(private readonly options: DosesOptions) {
    super()
  }

  toggleZone(zone: Zone) {
    const { openZones } = this
    this.openZones = openZones.includes(zone)
      ? openZones.filter((open) => open !== zone)
      : [...openZones, zone]
    this.notify()
  }

  /** For a day without a plan: the next plan begins with its first zone open. */
  forgetZones() {
    this.openZones = [1]
    this.notify()
  }

  /** Each tap is a dose, but not one that came before the last was recorded: nobody breathes in twice so fast. */
  async take({ medication_id, times }: Medication, treatPlanType: number) {
    if (!currentPatient()?.emergency_contact) {
      showEmergencyContactDialog(this)
      return
    }
    const key = `${treatPlanType} ${medication_id}`
    if (this.underWay.has(key)) return showToast('正在记录上一次用药，请稍候')
    this.underWay.add(key)
    const { date, planId } = this.options
    const dose = { medicationId: medication_id, planId: planId(), treatPlanType }
    try {
      if (await saveMedicationTaken(date(), times, dose)) showToast('操作成功')
    } finally {
      this.underWay.delete(key)
    }
  }

  editEmergencyContact() {
    this.setEmergencyNumber(currentPatient()?.emergency_contact ?? '')
    showEmergencyContactDialog(this)
  }

  setEmergencyNumber(number: string) {
    this.emergencyNumber = number
    this.notify()
  }

  async saveEmergencyContact(dialog: Overlay) {
    const { emergencyNumber } = this
    if (!isMobilePhoneNumber(emergencyNumber)) return showToast('手机号格式错误')
    hideKeyboard()
    dialog.close()
    const id = currentPatient()?.id ?? 0
    const result = await apiPost('veridaza/contact/emergencycontact', { id, emergency_tel: emergencyNumber })
    if (!result.ok) return showToast(result.errorMsg || '出错了')
    showToast('添加成功')
    patients.amend(id, { emergency_contact: emergencyNumber })
  }
}
