/*
 * Runs the rules by which items, comments, texts and times of the community are read and shown, on
 * plain values and without a request. The tables pair an input with the text expected of it. The
 * later tests build items with `fromJson` and look at what became of loosely typed fields, or at
 * what `changedContent` makes of a change.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { CommunityContent } from './CommunityContent'
import { ContentComment, flattenReplies } from './ContentComment'
import { CommunityChangedEvent, changedContent } from './changes'
import { isHtml, plainText } from './texts'
import { formatElapsedTime, formatPostTime, videoDurationText } from './times'

// Only `Date` is faked, so real timers go on. Vitest runs the returned function after each test,
// which gives the real clock back.
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-10T08:00:30') })
  return () => vi.useRealTimers()
})

// Yesterday at 23:00 is another date but only 9 hours ago, so it's told in hours. 7 days and 30
// seconds truncate to 7; a day more gives the date. A later time today stays as it is, while one
// from tomorrow is cut down to now, hence 8:00.
test.each([
  ['', '时间格式错误'],
  ['gestern', '时间格式错误'],
  ['2026-03-10 07:05:00', '今天 7:05'],
  ['2026-03-10 09:05:00', '今天 9:05'],
  ['2026-03-09 23:00:00', '9小时前'],
  ['2026-03-09 02:00:00', '1天前'],
  ['2026-03-03 08:00:00', '7天前'],
  ['2026-03-02 08:00:00', '2026-03-02'],
  // The phone's clock is behind.
  ['2026-03-11 09:00:00', '今天 8:00'],
])('what was written at "%s" says %s', (time, text) => {
  expect(formatPostTime(time)).toBe(text)
})

// Both moments are cut to the minute before they're subtracted: 07:55:59 counts as 07:55, 5
// minutes before 08:00 and still "刚刚", and 07:54:59 as 6 minutes, though only 5:31 have passed.
test.each([
  [undefined, ''],
  ['2026-03-10 07:55:59', '刚刚'],
  ['2026-03-10 07:54:59', '6分钟前'],
  ['2026-03-10 06:30:00', '1小时前'],
  ['2026-03-09 02:00:00', '昨天'],
  ['2026-03-08 06:00:00', '2天前'],
  ['2026-03-02 08:00:00', '2026-03-02'],
  ['2026-03-12 08:00:00', '刚刚'],
])('below a name %s says "%s"', (time, text) => {
  expect(formatElapsedTime(time)).toBe(text)
})

test.each([
  ['75', '0:01:15'],
  ['3725', '1:02:05'],
  ['0', ''],
  ['7.5', ''],
  [undefined, ''],
])('a video of %s s shows "%s"', (audioTime, text) => {
  expect(videoDurationText(audioTime)).toBe(text)
})

// Each level is walked backwards, and the answers to one follow it before the next older one
// comes. The comment itself, C, is left out.
test('answers stand the newest first, each followed by its own', () => {
  const reply = (pinglun: string, ...childComments: object[]) => ({ pinglun, childComments })
  const comment = ContentComment.fromJson(reply('C', reply('A', reply('A1'), reply('A2')), reply('B')))
  expect(flattenReplies(comment).map(({ pinglun }) => pinglun)).toEqual(['B', 'A', 'A2', 'A1'])
})

// `<b>重要</b>` counts as HTML through its closing tag, as `<b>` alone isn't in the pattern. A name
// that the map doesn't know, such as `&constructor;`, stays as written.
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

test('an item is read with what its author and its question say of it', () => {
  const content = CommunityContent.fromJson({
    id: 9,
    img: 'a.png,b.png',
    metadata: '{"reprint_url":"https://a.example"}',
    forward_num: null,
    forward_count: 7,
    contentTags: [],
    content_tags: [{ tag_id: 1 }],
    content_profile: { topic: { id: 4 } },
    user: { id: 3, tribe: { id: 12 } },
    question: { id: 5, content: [], user: { agent: [], doctor: '' } },
    activity: { id: '6', content: [] },
  })
  // `forward_count` steps in for a null `forward_num`, but an empty `contentTags` isn't replaced
  // by `content_tags`. The user's tribe also gives `tribe_id`.
  expect(content).toMatchObject({
    img: ['a.png', 'b.png'],
    metadata: { reprint_url: 'https://a.example' },
    forwardCount: 7,
    contentTags: [],
    topic: { id: 4 },
    tribe: { id: 12 },
    tribe_id: 12,
    activity: { id: 6 },
  })
  expect(content.question.content).toBe(content)
  // The two hold each other.
  expect(() => JSON.stringify([content, CommunityContent.toJson(content)])).not.toThrow()
})

test.each([
  ['itself', { price: 128, stock: 3, number: 'PF-2', sales: '59' }],
  ['the shop', { price: '128.0', stock: '3', number: 1, sales: 59, metadata: { robots: '' } }],
])('an item recommends a product written as %s does', (_, good) => {
  const { goods } = CommunityContent.fromJson({ good })
  expect(goods).toMatchObject({ price: 128, stock: 3, sales: '59' })
})

test('a question without an answer has no time of it, nor has one that was never deleted', () => {
  const { question, user } = CommunityContent.fromJson({
    delete_time: 0,
    user: { username: 13800000000 },
    question: { answer_time: 0, delete_time: 0 },
  })
  expect(question.answer_time).toBeUndefined()
  expect(user.username).toBe('13800000000')
})

test('a change reaches the item, or all that its author has written', () => {
  const content = CommunityContent.fromJson({ id: 9, created_by: 3 })
  const after = (...change: ConstructorParameters<typeof CommunityChangedEvent>) =>
    changedContent(content, new CommunityChangedEvent(...change))
  expect(after({ contentId: 9 }, { ispraise: 1 })).toMatchObject({ id: 9, ispraise: 1 })
  expect(after({ authorId: 3 }, { isfocus: 1 })).toMatchObject({ isfocus: 1 })
  // Author 9 isn't item 9, so the change doesn't concern it, and `toBe` demands the very same
  // object back.
  expect(after({ authorId: 9 }, 'gone')).toBe(content)
  expect(after({ contentId: 9 }, 'gone')).toBeUndefined()
})
