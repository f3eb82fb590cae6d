import { apiPost, LOCAL_FAILURE } from '../../api'
import { HelpArticlePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { PageModel } from '../../navigation/Page'
import { clearTrends } from '../../session/news'
import { userCenter } from '../../session/UserCenterModel'
import { showPointsRewardToast } from '../../ui/overlays/pointsReward'
import { showToast } from '../../ui/overlays/toast'
import type { RankingKey, RankingsArgs } from '../pages'
import { findGameRecord } from '../shared/findGameRecord'
import { MAY_BE_DONE } from '../shared/sendForBeans'
import { BoardModel } from './BoardModel'
import { rankingKeys, rankings } from './boards'

/** A ranking with its boards, of which one is shown. */
interface Ranking {
  key: RankingKey
  boards: readonly BoardModel[]
  shown: number
}

export class RankingsModel extends PageModel<RankingsArgs> {
  readonly rankings: readonly Ranking[] = rankingKeys.map((key) => ({
    key,
    boards: rankings[key].boards.map((board) => this.part(new BoardModel(key, board))),
    shown: key === 'skill' && this.args.skillBoardFlag ? 1 : 0,
  }))
  shown = this.rankings.find(({ key }) => key === this.args.initialKey) ?? this.rankings[0]!

  override start() {
    if (this.args.initialKey === 'tree') clearTrends('trend_tree_talent')
    this.show(this.shown)
  }

  show(ranking: Ranking, board = ranking.shown) {
    ranking.shown = board
    this.shown = ranking
    this.notify()
    return ranking.boards[board]!.comeIntoView()
  }

  openRules() {
    return openPage(HelpArticlePage, { title: '排行榜规则', id: 37, showQuestion: true })
  }

  /** Beans for a place among the best. They belong to the game record of the person measured. */
  claim(board: BoardModel) {
    return this.once(async () => {
      const game_record_id = await findGameRecord()
      if (!game_record_id) return
      const { reward } = board
      const body = { game_record_id, talent_id: board.record!.own!.id }
      const reply = await this.sendOnce(body, (claim) => apiPost('game/swordsman/talentreward', claim))
      userCenter.refreshUserInfo()
      if (reply.ok) {
        board.rewardClaimed()
        showToast('领取成功')
        showPointsRewardToast(reward, '领取成功')
      } else {
        showToast(reply.code === LOCAL_FAILURE ? MAY_BE_DONE : '领取失败')
        board.refresh()
      }
    })
  }
}
