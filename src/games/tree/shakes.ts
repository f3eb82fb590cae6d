import type { TrainingDirection } from '../../measure/pages'

/** Each way to shake the tree, and what the trainer must be allowed for it. */
export const shakes: Record<TrainingDirection, { name: string; use: 'inhale' | 'exhale' }> = {
  3: { name: '吸气摇树', use: 'inhale' },
  4: { name: '呼气摇树', use: 'exhale' },
}
export const directions: readonly TrainingDirection[] = [3, 4]
