/*
 * Checks on the same texts that `isHtml` tells markup from typed text and that `plainText` leaves
 * the latter alone.
 */
import { expect, test } from 'vitest'
import { isHtml, plainText } from './texts'

// 9999999 lies beyond 0x10ffff, the last code point, and so becomes U+FFFD.
test.each([
  ['如果a<b就停药', false, '如果a<b就停药'],
  ['a <b 且 c> d', false, 'a <b 且 c> d'],
  ['第一行\n第二行', false, '第一行\n第二行'],
  ['<p>先吸气&nbsp;&lt;三秒&gt;</p><p>再呼气</p>', true, '先吸气 <三秒>\n再呼气'],
  ['上午<br/>下午', true, '上午\n下午'],
  ['<b>重要</b>', true, '重要'],
  ['看图<img src="a.png">', true, '看图'],
  ['<p>&ldquo;&#x547C;&#21560;&rdquo;&#9999999;&constructor;</p>', true, '“呼吸”\ufffd&constructor;'],
  ['<p>慢慢来</p><script>alert(1)', true, '慢慢来'],
])('%j is HTML: %s; it says %j', (text, html, plain) => {
  expect(isHtml(text)).toBe(html)
  expect(plainText(text)).toBe(plain)
})
