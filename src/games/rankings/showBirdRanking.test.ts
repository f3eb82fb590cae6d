import { beforeEach, expect, test, vi } from 'vitest'
import { serveRequests } from '../../../standin/testing'
import { beginUserSession } from '../../session/session'
import { layerStack } from '../../ui/layers/LayerStack'
import { toasts } from '../../ui/overlays/toast'
import { showBirdRanking } from './showBirdRanking'

const backEnd = serveRequests()

beforeEach(async () => {
  await beginUserSession(await backEnd.token())
})

test("the day's places count as seen only once they show", async () => {
  await backEnd.fail({ kind: 'answer', path: 'game/bird/talenlist', code: 0, message: '', times: 1 })
  await showBirdRanking()
  expect(toasts.current()?.text).toBe('出错了')
  expect(layerStack.layers).toEqual([])
  expect(await backEnd.requests('user/trend')).toEqual([])

  showBirdRanking()
  await vi.waitFor(() => expect(layerStack.layers).toHaveLength(1))
  await vi.waitFor(async () =>
    expect(await backEnd.requests('user/trend')).toMatchObject([
      { method: 'DELETE', data: { trend_list: [{ trend_name: 'trend_bird_talent' }] } },
    ]),
  )
})

test('without anybody and anything of the player there is still a ranking', async () => {
  const path = 'game/bird/talenlist'
  await backEnd.fail({ kind: 'answer', path, code: 1, data: { data: 'none', personal: [] }, times: 1 })
  showBirdRanking()
  // They count as seen once they can be read.
  await vi.waitFor(async () => expect(await backEnd.requests('user/trend')).toHaveLength(1))
})

test("a ranking that can't be read says so", async () => {
  const data = { data: [{ gameRecrd: 'none' }] }
  await backEnd.fail({ kind: 'answer', path: 'game/bird/talenlist', code: 1, data, times: 1 })
  await showBirdRanking()
  expect(toasts.current()?.text).toBe('数据返回错误，请重试！')
})
