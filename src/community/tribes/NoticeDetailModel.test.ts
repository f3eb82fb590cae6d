import { expect, test } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { NoticeDetailModel } from './NoticeDetailModel'

const backEnd = serveRequests()

test.each(['start', 'refresh'] as const)(
  'what could not be loaded of a notice comes with another %s',
  async (retry) => {
    await backEnd.fail({ path: 'tribe/activity', kind: 'status', status: 500, times: 2 })
    const model = new NoticeDetailModel(testPage({ activityId: 1 }))
    model.start()
    await expect.poll(() => [model.notice.viewState, model.contents.viewState]).toEqual(['error', 'error'])
    model[retry]()
    await expect.poll(() => model.contents.items.map(({ title }) => title)).toEqual(['上次讲座的笔记'])
    await expect.poll(() => model.notice.record?.title).toBe('换季哮喘怎么防：周三晚上见')
  },
)
