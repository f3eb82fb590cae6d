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

/** Where the height, weight, sex or age isn't known there is nothing to predict. Some records hold them as texts. */
export function bodyOf(person: { readonly [key in keyof Body]?: unknown } = {}): Body | undefined {
  const [sex, age, height, weight] = [person.sex, person.age, person.height, person.weight].map(toNumber)
  if (sex === undefined || age === undefined || !height || !weight) return undefined

  return {
    sex: Math.trunc(sex),
    age: age || 1,
    height: Math.trunc(height),
    weight: Math.trunc(weight),
  }
}
