import { CommunityPage, PostArticlePage, PostVideoPage, TribeCategoryPage } from '../../community/pages'
import { TrainingSetupScreen } from '../../measure/pages'
import { openPage } from '../../navigation/navigator'
import { PointsGoodsListPage, ShopHomePage } from '../../shop/pages'
import type { PointsTask } from './PointsTask'

const openCommunity = () => openPage(CommunityPage)
const openTribes = () => openPage(TribeCategoryPage)

/** By `option`. */
const destinations = new Map<string | undefined, () => Promise<unknown>>([
  ['发文章', () => openPage(PostArticlePage)],
  ['发视频', () => openPage(PostVideoPage)],
  ['点赞文章', openCommunity],
  ['点赞视频', openCommunity],
  ['评论文章', openCommunity],
  ['评论视频', openCommunity],
  ['关注用户', openCommunity],
  ['收藏文章', openCommunity],
  ['收藏视频', openCommunity],
  ['加入部落', () => openPage(TribeCategoryPage, { initialTab: 0 })],
  ['部落提问', openTribes],
  ['部落发布动态', openTribes],
  ['浏览商城', () => openPage(ShopHomePage, { isJump: 1 })],
  ['浏览呼吸豆商城', () => openPage(PointsGoodsListPage)],
  ['连续训练天数', () => openPage(TrainingSetupScreen, { purpose: 'train' })],
])

/** Whether there's something left to do. */
export const isOpenTask = ({ iscomplete }: PointsTask): boolean => iscomplete === 0

/** Opens the page on which a task can be done. */
export function openTaskDestination(task: PointsTask) {
  if (isOpenTask(task)) destinations.get(task.option)?.()
}
