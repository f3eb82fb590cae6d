import { apiGet, asObject } from '../../api'
import { any, looseInteger, looseNumber, type RecordOf, record, textForm, toInteger } from '../../api/read'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { measureShownPerson } from '../../device'
import { startTraining } from '../../measure/training'
import { BorgScaleWebPage } from '../../media/pages'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure } from '../../ui/overlays/toast'
import { prescribedTraining } from './prescribedTraining'

const BreathingPrescription = record({
  title: textForm.or(''),
  /** Whom it's for. */
  contacts: any,
  start_date: textForm.or(''),
  end_date: textForm.or(''),
  /** 3 inhaling, anything else exhaling. */
  train_model: looseInteger,
  /** 1 automatic, anything else against a load. */
  train_type: looseInteger,
  difficultyLevel: looseInteger,
  target_load: looseInteger,
  /** Groups a day, and breaths of each. */
  batch_daily: textForm.or('0'),
  breathe_count: looseInteger,
  daily: any,
  daily_complete_times: textForm.or('0'),
  daily_remaining_times: textForm.or('0'),
  borg: any,
  is_new: looseInteger,
})
export type BreathingPrescription = RecordOf<typeof BreathingPrescription>

const DailyBreaths = record({ breathe_count: looseNumber.or(0), total_breathe: looseNumber.or(0) })

/** How much of today's breaths is done, from 0 to 1; nothing where the back end doesn't say. */
export function breathsDone({ daily }: BreathingPrescription): number | undefined {
  if (!asObject(daily)) return undefined
  const { breathe_count: done, total_breathe: due } = DailyBreaths.fromJson(daily)
  return due > 0 ? done / due : undefined
}

export class RehabManagementModel extends PageModel<{ prescriptionId: number }> {
  prescription?: BreathingPrescription

  override start() {
    this.load()
  }

  async load() {
    if (!this.prescription) this.setBusy()
    try {
      const query = { prescription_id: this.args.prescriptionId }
      const request = apiGet('partner/r4pulm/prescription', query, { signal: this.signal })
      // Nobody should go on with what may have changed, or before they have rated what they did.
      const reply = await (this.prescription ? whileLoading(request) : request)
      this.prescription = BreathingPrescription.fromJson(reply.orThrow('出错了'))
    } catch (error) {
      if (!this.prescription) this.setError(error)
      return showFailure(error)
    }
    this.setIdle()
    if (this.unratedTraining) return this.rate(this.unratedTraining)
    if (this.prescription.is_new === 1)
      showAppDialog({ message: '您的康复处方已更新请按最新的处方进行训练', buttonMode: 1 })
  }

  /** A training that the patient has yet to rate. */
  private get unratedTraining(): number | undefined {
    return toInteger(asObject(this.prescription?.borg)?.id)
  }

  /** Who couldn't do it now is asked again before the next training. */
  private async rate(borgId: number) {
    if (!(await openPage(BorgScaleWebPage, { borgId }))) return
    // Nobody rates the same training twice because the prescription can't be loaded now.
    this.prescription = { ...this.prescription!, borg: undefined }
    await this.load()
  }

  train() {
    return this.once(async () => {
      if (!this.prescription) return
      if (this.unratedTraining) return this.rate(this.unratedTraining)
      const { contacts, train_model, train_type, difficultyLevel, target_load, breathe_count } =
        this.prescription
      const training = prescribedTraining({
        inhaling: train_model === 3,
        trainType: train_type,
        difficulty: difficultyLevel,
        load: target_load,
        breathCount: breathe_count,
      })
      if (!training) return
      const patient = asObject(contacts)
      if (patient?.id && !(await measureShownPerson(patient))) return
      if (await startTraining(training)) await this.load()
    })
  }
}
