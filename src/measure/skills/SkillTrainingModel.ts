import { apiGet } from '../../api'
import { integer, list, type RecordOf, record, text } from '../../api/read'
import { PageModel } from '../../navigation/Page'
import { homeState } from '../../session/HomeViewModel'
import { patients } from '../../session/patients'
import { ReportSource } from '../breath'
import type { TrainingArgs, TrainingDirection } from '../pages'
import { startTraining } from '../training/startTraining'

/** The plan of a skill. */
const SkillConfig = record({
  /** 1 inhaling, anything else exhaling. */
  type: integer,
  title: text,
  difficulty_level: integer,
  total_days: integer,
  /** The breaths of one training. */
  times_each_group: integer,
  /** 1 automatic, anything else against the load. */
  train_type: integer,
  /** In cmH2O. */
  target_load: integer,
})

const UserSkillProgress = record({ finished_days: integer.or(0), cfgskill: SkillConfig })
type UserSkillProgress = RecordOf<typeof UserSkillProgress>

const SkillList = record({ skills: list(UserSkillProgress).or([]) })

export class SkillTrainingModel extends PageModel<{ gameRecordId: number }> {
  direction: TrainingDirection = 3
  /** None before they're loaded. */
  private skills?: readonly UserSkillProgress[]

  override start() {
    this.follow(patients)
    this.follow(homeState)
    this.load()
    homeState.loadMissingGameProfile()
  }

  /** What can't be loaded anew stays as it was. */
  load() {
    return this.busyWhile(async () => {
      const query = { game_record_id: this.args.gameRecordId }
      const result = await apiGet('game/swordsman/listskill', query, { signal: this.signal })
      this.skills = SkillList.readOrEmpty(result.orThrow()).skills
    })
  }

  choose(direction: TrainingDirection) {
    this.direction = direction
    this.notify()
  }

  /** The chosen skill. Each list may hold them in another order. */
  get skill(): UserSkillProgress | undefined {
    return this.skills?.find(({ cfgskill }) => cfgskill && (cfgskill.type === 1 ? 3 : 4) === this.direction)
  }

  /** The skills are known, and this one isn't among them. */
  get isMissing(): boolean {
    return this.skills !== undefined && !this.skill
  }

  get hasFailed(): boolean {
    return this.viewState === 'error' && !this.skills
  }

  /** As the skill's plan says. Without a network one can train all the same. */
  get training(): TrainingArgs {
    const plan = this.skill?.cfgskill
    const isAutomatic = plan?.train_type === 1
    return {
      trainModel: this.direction,
      trainType: isAutomatic ? 1 : 2,
      level: isAutomatic ? (plan.difficulty_level ?? 1) : (plan?.target_load ?? 6),
      breathCount: plan?.times_each_group || 6,
      source: ReportSource.skill,
    }
  }

  startTraining() {
    return this.once(async () => {
      if (await startTraining(this.training)) this.load()
    })
  }
}
