import { expect, test } from 'vitest'
import { completionRate, minuteSecondText } from './exerciseFigures'

test.each([
  [0, '00’00’’'],
  [75, '01’15’’'],
  [6000, '100’00’’'],
])('%d seconds read %s', (seconds, text) => {
  expect(minuteSecondText(seconds)).toBe(text)
})

test.each([
  [300, 10, 0.5],
  [900, 10, 1],
  [0, 10, 0],
  [900, 0, 0],
])('%d seconds of %d minutes are %d', (seconds, minutes, rate) => {
  expect(completionRate(seconds, minutes)).toBe(rate)
})
