/*
 * Checks how a post turns into the bodies for a new item and for an update, and how an item turns
 * back into a post. One post with next to nothing and one with everything go through both bodies.
 */
import { expect, test } from 'vitest'
import { CommunityContent } from '../content/CommunityContent'
import { contentBody, contentUpdateBody, type Post, postOf } from './saveContent'

const bare: Post = { title: '', text: '写给大家', images: [], tagIds: [], state: 5 }
const full: Post = {
  id: 7,
  title: '花粉季',
  text: '写给大家',
  source: ' 健康报 ',
  isOriginal: 0,
  images: ['a.jpg', 'b.jpg'],
  tagIds: [3],
  topicId: 2,
  scopeType: 3,
  tribeId: 301,
  state: 6,
}

/**
 * Without pictures `img` is null, without a topic or scope there's 0, and without tags an empty
 * text.
 */
const bareFields = { title: '', introtext: '写给大家', img: null, topic_id: 0, scope_type: 0, catid: '' }
const fullFields = {
  title: '花粉季',
  introtext: '写给大家',
  img: 'a.jpg,b.jpg',
  topic_id: 2,
  scope_type: 3,
  catid: '3',
  metadata: ' 健康报 ',
  tribe_id: 301,
  is_original: 0,
}

// A source of mere blanks is left out, while ' 健康报 ' keeps its spaces.
test.each([
  [
    { ...bare, isOriginal: 1, source: '  ' },
    { ...bareFields, is_original: 1, state: 5 },
  ],
  [full, { ...fullFields, state: 6 }],
])('a new item is made of %j', (post, body) => {
  expect(contentBody(post)).toEqual(body)
})

// Here id and state become texts, and what is missing is sent as null.
test.each([
  [
    { ...bare, id: 7 },
    { ...bareFields, id: '7', modified_by: '12', state: '5', is_original: null, tribe_id: null },
  ],
  [full, { ...fullFields, id: '7', modified_by: '12', state: '6' }],
])('an item is brought up to date with %j', (post, body) => {
  expect(contentUpdateBody(post, 12)).toEqual(body)
})

test('an item with an empty full text goes on with its introduction', () => {
  const item = CommunityContent.fromJson({ fulltext: '', introtext: '写给大家' })
  expect(postOf(item).text).toBe('写给大家')
})
