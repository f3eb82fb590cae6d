import { PageModel } from '../../../app/navigation/Page'
import { unsentResult, withhold } from '../../../store'
import { showToast } from '../../../ui/overlays/toast'
import { mayLeaveExercise } from '../mayLeaveExercise'
import type { RatedExercise } from '../pages'
import { planExecutionBody, reportExecution, type SymptomAnswers } from '../planExecution'
import { togglePainPositions } from './painPositions'

const PAIN = 3

export class SymptomAssessmentModel extends PageModel<RatedExercise, true> {
  /** By their codes, in order. */
  symptoms: readonly number[] = []
  /** Where it hurts. */
  positions: readonly number[] = []
  /** How much, from 1 to 10. */
  painScore?: number

  /** One for all tries, so that the exercise never counts twice. */
  private readonly id = crypto.randomUUID()
  private isKept = false

  override start() {
    // Nobody else sends what an earlier try has left on the phone, as long as it can be submitted here.
    this.own(withhold(this.id))
  }

  toggleSymptom(code: number) {
    const { symptoms } = this
    this.symptoms = symptoms.includes(code)
      ? symptoms.filter((other) => other !== code)
      : [...symptoms, code].sort((a, b) => a - b)
    if (!this.symptoms.includes(PAIN)) {
      this.positions = []
      this.painScore = undefined
    }
    this.notify()
  }

  togglePositions(codes: readonly number[]) {
    this.positions = togglePainPositions(this.positions, codes)
    this.hurts()
  }

  choosePainScore(score: number) {
    this.painScore = score
    this.hurts()
  }

  private hurts() {
    if (this.symptoms.includes(PAIN)) this.notify()
    else this.toggleSymptom(PAIN)
  }

  submit() {
    const { symptoms, positions, painScore } = this
    if (symptoms.length === 0) return showToast('请选择症状')
    if (!symptoms.includes(PAIN)) return this.upload({ symptom: symptoms })
    if (positions.length === 0) return showToast('请选择疼痛部位')
    if (painScore === undefined) return showToast('请选择疼痛评分')
    return this.upload({ symptom: symptoms.join(), position: positions.join(), score: painScore })
  }

  /** Whatever was chosen before. */
  submitNothing() {
    return this.upload({})
  }

  private upload(answers: SymptomAnswers) {
    return this.once(async () => {
      const { args, id } = this
      const body = planExecutionBody(args, answers)
      const type = args.deviceTraining ? 'CacheTypePlanTrain' : 'CacheTypePlan'
      const execution = unsentResult(type, args.patientId, body, id)
      const { isTaken, mayLeave } = await reportExecution(execution)
      if (isTaken) return this.close(true)
      this.isKept ||= mayLeave !== undefined
      if (mayLeave) this.close()
    })
  }

  override async back() {
    if (this.isKept || (await mayLeaveExercise())) this.close()
  }
}
