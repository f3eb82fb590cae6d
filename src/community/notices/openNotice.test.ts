import { expect, test, vi } from 'vitest'
import { openPage } from '../../navigation/navigator'
import { commentNotices, likeNotices } from './noticeKinds'
import { openNotice } from './openNotice'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

test.each([
  // Notices needn't say that a video can be played by now.
  [likeNotices, { type: 2 }, 'VideoDetailPage'],
  [commentNotices, { type: 2 }, 'VideoDetailPage'],
  [likeNotices, { type: 3, question: { id: 9 } }, 'ArticleDetailPage'],
])('$title about %j opens %s', (kind, content, page) => {
  openNotice(kind.record.fromJson({ cont_id: 7, content }), kind)
  expect(vi.mocked(openPage).mock.lastCall).toMatchObject([{ name: page }, { id: 7 }])
})

test('a comment on a question opens the question', () => {
  const content = { id: 7, type: 3, question: { id: 9 } }
  openNotice(commentNotices.record.fromJson({ content }), commentNotices)
  expect(vi.mocked(openPage).mock.lastCall).toMatchObject([
    { name: 'QuestionDetailPage' },
    { questionId: '9' },
  ])
})
