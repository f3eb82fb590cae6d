import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { testPage } from '../../navigation/testPage'
import { beginUserSession } from '../../session/session'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import MyPrizesPage from '../prizes/MyPrizesPage'
import PrizePoolPage from '../prizes/PrizePoolPage'
import BeansDetailPage from './BeansDetailPage'

const standIn = serveRequests()

beforeEach(async () => beginUserSession(await standIn.token()))

test.each([
  ['user/integral/detail', BeansDetailPage],
  ['veridaza/luckydraw/prizelist', MyPrizesPage],
  ['veridaza/luckydraw/getpoollist', PrizePoolPage],
])('what %s refuses to tell does not look like nothing', async (path, openModule) => {
  await standIn.fail({ kind: 'answer', path, code: 0, message: '服务繁忙', times: 1 })
  const { model } = openModule(testPage())
  const list = Object.values(model).find((part) => part instanceof PagedListModel)!
  model.start()
  await vi.waitFor(() => expect(list).toMatchObject({ viewState: 'error', items: [] }))
  await list.initData()
  expect(list.items).not.toEqual([])
  model.dispose()
})
