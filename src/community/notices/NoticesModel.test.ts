import { expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { NoticesModel } from './NoticesModel'
import { commentNotices, likeNotices } from './noticeKinds'

const standIn = serveRequests()

test.each([likeNotices, commentNotices])(
  'a notice that tells nearly nothing can be shown: $text',
  async (kind) => {
    const data = { data: [{ user_id: 701, cont_id: 7 }] }
    await standIn.fail({ kind: 'answer', path: kind.path, code: 1, data })
    const { list } = new NoticesModel(testPage(), kind)
    await list.initData()
    const [notice] = list.items
    expect(notice).toMatchObject({ time: undefined, user: {}, content: { img: [] } })
  },
)
