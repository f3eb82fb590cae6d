import type { Medication } from '../actionPlan/actionPlanRecords'

const quantityText = (quantity: Medication['dose']) => (quantity ? quantity.data + quantity.unit : '')

/** Such as 200μg and 1吸, as far as they're known. */
export const doseTexts = ({ strength, dose }: Medication) =>
  [strength, dose].map(quantityText).filter(Boolean)

/** The same with how often, and for how long. */
export function amountTexts(medication: Medication): string[] {
  const course = quantityText(medication.course_of_treatment)
  return [...doseTexts(medication), quantityText(medication.usage), course && `${course}(疗程)`].filter(
    Boolean,
  )
}
