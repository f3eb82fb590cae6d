import { expect, test } from 'vitest'
import { chooseTexts, isChineseLocale, lookupText } from '.'

test.each([
  [['zh-CN'], true],
  [['zh-Hant-TW', 'en'], true],
  [['fr-FR', 'zh-HK'], true],
  [['en-US', 'zh-CN'], false],
  [['fr-FR'], false],
  [[], false],
])('a phone set to %j reads Chinese: %s', async (languages, chinese) => {
  chooseTexts(languages)

  expect(isChineseLocale()).toBe(chinese)
  expect(lookupText('age')).toBe(chinese ? '年龄' : 'Age')
  expect(lookupText('zhidao')).toBe('Got It')
})
