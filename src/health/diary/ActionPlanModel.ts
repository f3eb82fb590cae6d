import { apiGet, apiPost, recordsOf } from '../../api'
import { currentPatient, measuredPersons } from '../../app/measuredPersons'
import { openPage } from '../../app/navigation/navigator'
import { PageModel } from '../../app/navigation/Page'
import { HelpArticlePage } from '../../media/pages'
import { localDate } from '../../platform/dates'
import { onNewDay } from '../../platform/visibility'
import { uploadNewPicture } from '../../ui/images/uploadNewPicture'
import { whileLoading } from '../../ui/overlays/loading'
import { showFailure } from '../../ui/overlays/toast'
import { PatientRecordModel } from '../PatientRecordModel'
import { Doses } from './medication/Doses'
import { MedicationTakenEvent } from './medication/saveMedicationTaken'
import { ActionPlan, PrescriptionPhoto } from './records'

/** The plan that holds on a day, with the doses taken of it. Somebody without one has an empty answer. */
class ActionPlanOfDay extends PatientRecordModel<ActionPlan> {
  constructor(public day: string) {
    super()
  }

  protected async loadOf(personId: number) {
    const query = { jzrid: personId, date: this.day, plan_alert: 1 }
    const result = await apiGet('dudiraz/asthma-diary/actionplaninfo', query, { signal: this.signal })
    const data = result.orThrow('出错了')
    return result.isEmpty ? undefined : ActionPlan.fromJson(data)
  }
}

class PrescriptionPhotos extends PatientRecordModel<readonly PrescriptionPhoto[]> {
  protected async loadOf(personId: number) {
    const query = { jzrid: personId }
    const result = await apiGet('dudiraz/asthma-diary/actionplanimage', query, { signal: this.signal })
    return recordsOf(result, PrescriptionPhoto)
  }
}

export class ActionPlanModel extends PageModel<{ day: string }> {
  readonly plan = this.part(new ActionPlanOfDay(this.args.day))
  readonly photos = this.part(new PrescriptionPhotos())
  readonly doses = this.part(
    new Doses({
      date: () => this.plan.day,
      planId: () => this.plan.record?.id ?? 0,
    }),
  )

  override start() {
    this.follow(measuredPersons)
    this.on(MedicationTakenEvent, () => this.plan.refresh())
    this.own(onNewDay((before) => before === this.plan.day && this.showToday()))
    this.load()
  }

  load() {
    this.plan.load()
    this.photos.refresh()
  }

  private showToday() {
    this.plan.day = localDate()
    this.plan.loadAnew()
  }

  openHelp() {
    openPage(HelpArticlePage, { title: '如何制定行动计划？', showQuestion: true })
  }

  async addPhoto() {
    const jzrid = currentPatient()?.id
    const url = await uploadNewPicture()
    if (!url) return
    const save = async () => {
      const result = await apiPost('dudiraz/asthma-diary/saveactionplanimages', { jzrid, url })
      result.orThrow('出错了')
      this.photos.refresh()
    }
    try {
      await whileLoading(save, { text: '上传中', showText: true })
    } catch (error) {
      showFailure(error)
    }
  }
}
