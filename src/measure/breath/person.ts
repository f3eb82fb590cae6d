import { toNumber } from '../../api/read'

/** What the predicted values depend on. */
export interface MeasuredPerson {
  /** 1 is male, every other value female. */
  sex: number
  /** Years. */
  age: number
  /** Centimetres. */
  height: number
  /** Kilograms. */
  weight: number
}

export const isMale = ({ sex }: MeasuredPerson) => sex === 1

/**
 * Reads the person from a contact's record, where the numbers may be texts. Without a usable height, weight, sex or
 * age there is nothing to predict.
 */
export function measuredPerson(record: Record<string, unknown> | undefined): MeasuredPerson | undefined {
  const [sex, age, height, weight] = ['sex', 'age', 'height', 'weight'].map((key) => toNumber(record?.[key]))
  if (sex === undefined || age === undefined || !height || weight === undefined) return undefined

  return {
    sex: Math.trunc(sex),
    age: age || 1,
    height: Math.trunc(height),
    weight: Math.trunc(weight),
  }
}
