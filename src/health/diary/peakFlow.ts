import { toNumber } from '../../api/read'

/** In L/min. Nobody blows more. */
export const HIGHEST_PEF = 1020

/** Why a typed peak flow can't be saved, if so. */
export function pefValueProblem(text: string): string | undefined {
  if (text === '') return '请输入PEF测试值'
  const value = toNumber(text)
  if (value === undefined || value < 1) return '输入的PEF测试值有误'
  return value > HIGHEST_PEF ? `输入的PEF测试值不能超过${HIGHEST_PEF}(L/min)` : undefined
}
