import { expect, test } from 'vitest'
import { pefValueProblem } from './peakFlow'

const wrong = '输入的PEF测试值有误'
const tooHigh = '输入的PEF测试值不能超过1020(L/min)'

test.each([
  ['', '请输入PEF测试值'],
  ['abc', wrong],
  ['0', wrong],
  ['0.5', wrong],
  ['1', undefined],
  ['1020', undefined],
  ['1020.5', tooHigh],
  ['1100', tooHigh],
])('of a typed peak flow "%s" is said: %s', (text, problem) => {
  expect(pefValueProblem(text)).toBe(problem)
})
