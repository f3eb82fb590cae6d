import { expect, test, vi } from 'vitest'
import { CommunityPage } from '../../community/pages'
import { openPage } from '../../navigation/navigator'
import { ShopHomePage } from '../../shop/pages'
import { openTaskDestination } from './openTaskDestination'
import { PointsTask } from './PointsTask'

vi.mock(import('../../navigation/navigator'), async (original) => ({
  ...(await original()),
  openPage: vi.fn(),
}))

test.each([
  [{ option: '关注用户', iscomplete: 0, attr: '', completed_num: '1' }, [[CommunityPage]]],
  [{ option: '浏览商城', iscomplete: 0, attr: [] }, [[ShopHomePage, { isJump: 1 }]]],
  [{ option: '关注用户', iscomplete: 1 }, []],
  [{ option: '关注用户' }, []],
  [{ option: '发文章 ', iscomplete: 0, attr: 'none' }, []],
])('the task %j', (json, opened) => {
  vi.mocked(openPage).mockClear()
  openTaskDestination(PointsTask.fromJson(json))
  expect(vi.mocked(openPage).mock.calls).toEqual(opened)
})
