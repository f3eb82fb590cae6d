import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { UserError } from '../../platform/UserError'
import { homeState } from '../../session/HomeViewModel'
import { currentPatient, patients } from '../../session/patients'
import { SkillTrainingPage } from '../pages'

export class RecommendedMethodModel extends PageModel {
  override start() {
    this.follow(homeState)
    if (!homeState.skillRecord) this.load()
  }

  load() {
    return this.busyWhile(async () => {
      await homeState.loadMissingGameProfile()
      const isNobodyMeasured = patients.isLoaded && !currentPatient()
      if (!homeState.skillRecord && !isNobodyMeasured) throw new UserError()
    })
  }

  get title(): string {
    return homeState.skillRecord?.title ?? ''
  }

  /** Who has no game record has no skills either. */
  get gameRecordId(): number | undefined {
    return homeState.skillRecord?.game_record_id
  }

  openSkills(gameRecordId: number) {
    openPage(SkillTrainingPage, { gameRecordId }, { replace: this.page })
  }
}
