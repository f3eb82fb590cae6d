import { apiGet, recordsOf } from '../../api'
import { showBrowsingReward } from '../showBrowsingReward'
import { PointsGoods } from './PointsGoods'

interface GoodsQuery {
  page: number
  order_by: number
  search_jifen: number
  /** 1 where the user has come to look around, which can be a task of the day. */
  task?: 1
}

/** What can be had for beans. */
export async function fetchPointsGoods(query: GoodsQuery, signal: AbortSignal): Promise<PointsGoods[]> {
  const reply = await apiGet('veridaza/productvirtual/list', { ...query }, { signal })
  showBrowsingReward(reply, '浏览呼吸豆商城')
  return recordsOf(reply, PointsGoods)
}
