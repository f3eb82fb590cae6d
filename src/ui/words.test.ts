import { expect, test } from 'vitest'
import { wordsOf } from './words'

test.each([
  ['between words', '恭喜获得运动毛巾', '恭喜|获得|运动|毛巾'],
  ['between writings', 'Ombrix用户问答协议', 'Ombrix|用户|问答|协议'],
  ['not before a particle or a comma', '评论了您的文章，真好', '评论了您的|文章，真好'],
  ['not within what the dictionary lacks', '您的肺功能健康评估', '您的|肺功能|健康|评估'],
  ['not between a figure and its unit', '获得了75呼吸豆', '获得了75呼吸豆'],
  ['not between a numeral and its unit', '只要三分钟学会', '只要三分钟|学会'],
  ['between figures that have their units', '还有1天01小时58分钟', '还有1天|01小时|58分钟'],
  ['with spaces, only at them', 'You have a new plan', 'You have a new plan'],
])('a text may break %s', (_, text, words) => {
  expect(wordsOf(text).join('|')).toBe(words)
})
