import type { ExerciseRating } from '../../../measure/training'
import { showToast } from '../../../ui/overlays/toast'
import type { RatedExercise } from '../pages'
import { RatingModel } from './RatingModel'
import { togglePainPositions } from './togglePainPositions'

const PAIN = 3

export class SymptomAssessmentModel extends RatingModel<RatedExercise, true> {
  /** By their codes, in order. */
  symptoms: readonly number[] = []
  /** Where it hurts. */
  positions: readonly number[] = []
  /** How much, from 1 to 10. */
  painScore?: number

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

  private upload(symptoms: Omit<ExerciseRating, 'borg'>) {
    return this.once(async () => {
      const { isTaken, mayLeave } = await this.report({ borg: this.args.borgScore, ...symptoms })
      if (isTaken) this.close(true)
      else if (mayLeave) this.close()
    })
  }
}
