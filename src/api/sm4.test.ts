import { expect, test } from 'vitest'
import { defaultKeyText, seal, unseal } from '../../standin/wire'
import { decryptGlobalData, sealText, sm4DecryptEcb, sm4EncryptEcb } from './sm4'

const manyBlocks = Array.from({ length: 500 }, (_, i) => ({ 编号: i, ratio: Math.sqrt(i) }))

test.each([
  ['within a block', { page: 1 }],
  ['a whole block', '0123456789abcd'],
  ['many blocks', manyBlocks],
])('the back end and the app read each other: %s', (_, data) => {
  expect(unseal(sealText(JSON.stringify(data)), defaultKeyText)).toEqual(data)
  expect(decryptGlobalData(JSON.stringify(seal(data, defaultKeyText)))).toBe(JSON.stringify(data))
})

test('a text becomes hexadecimal digits and comes back; damaged ones are refused', () => {
  const text = JSON.stringify(manyBlocks)
  const digits = sm4EncryptEcb(text)
  expect(digits).toMatch(/^([0-9a-f]{32})+$/)
  expect(sm4DecryptEcb(digits)).toBe(text)
  expect(() => sm4DecryptEcb(digits.slice(2))).toThrow()
  expect(() => sm4DecryptEcb(`ffff${digits.slice(4)}`)).toThrow()
})
