import { toNumber } from '../../api/read'

/** What the predicted values depend on. */
export interface Body {
  /** 1 is male, every other value female. */
  sex: number
  /** Years. */
  age: number
  /** Centimetres. */
  height: number
  /** Kilograms. */
  weight: number
}

export const isMale = ({ sex }: Body) => sex === 1

/**
 * Where the height, sex or age isn't known there is nothing to predict. Most figures don't depend on the weight, which may
 * be 0. Some records hold them all as texts.
 */
export function bodyOf(person: { readonly [key in keyof Body]?: unknown } = {}): Body | undefined {
  const [sex, age, height, weight] = [person.sex, person.age, person.height, person.weight].map(toNumber)
  if (sex === undefined || age === undefined || !height || weight === undefined) return undefined

  return {
    sex: Math.trunc(sex),
    age: age || 1,
    height: Math.trunc(height),
    weight: Math.trunc(weight),
  }
}
