import { expect, test } from 'vitest'
import { scannedRegisterCode } from './scannedRegisterCode'

test.each([
  ['https://ombrix.example/register?from=friend&register_code=OM7#top', 'OM7'],
  ['https://ombrix.example/register?register_code=%E5%91%BC%E5%90%B8', '呼吸'],
  ['{"register_code":"OM7"}', 'OM7'],
  ['{"register_code":100012}', '100012'],
  ['https://ombrix.example/', ''],
  ['{"register_code":null}', ''],
  ['{"name":"OM7"}', ''],
  ['{"register_code":', ''],
  ['["OM7"]', ''],
  ['6901234567892', ''],
  ['null', undefined],
  [' ', undefined],
])('the scanned text %j gives the referral field %j', (text, code) => {
  expect(scannedRegisterCode(text)).toBe(code)
})
