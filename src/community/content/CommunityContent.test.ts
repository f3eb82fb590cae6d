import { expect, test } from 'vitest'
import { CommunityContent } from './CommunityContent'
import { ContentComment, flattenReplies } from './ContentComment'
import { CommunityChangedEvent, changedContent } from './changes'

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
  expect(after({ authorId: 9 }, 'gone')).toBe(content)
  expect(after({ contentId: 9 }, 'gone')).toBeUndefined()
})

test('answers stand the newest first, each followed by its own', () => {
  const reply = (pinglun: string, ...childComments: object[]) => ({ pinglun, childComments })
  const comment = ContentComment.fromJson(reply('C', reply('A', reply('A1'), reply('A2')), reply('B')))
  expect(flattenReplies(comment).map(({ pinglun }) => pinglun)).toEqual(['B', 'A', 'A2', 'A1'])
})
