import type { PkMatch } from '../matches/matchRecords'
import type { RankingKey } from '../pages'

/** One list of places. */
export interface Board {
  type: number
  /** Where a ranking has several boards. */
  title?: string
  /** What is compared. */
  figure: string
  unit?: string
  /** When the places change. */
  hint?: string
  /** The kind of match in which the same is compared. */
  match?: Pick<PkMatch, 'type'>
}

interface RankingInfo {
  title: string
  path: string
  boards: readonly Board[]
  /** Compares "功力", for which the best get a reward. */
  isRewarded?: boolean
}

export const rankings: Record<RankingKey, RankingInfo> = {
  skill: {
    title: '功力榜',
    path: 'game/swordsman/talenlist',
    isRewarded: true,
    boards: [
      { type: 9, title: '功力增长榜', figure: '功力' },
      { type: 1, title: '总功力榜', figure: '功力', hint: '每周更新一次总功力数据' },
    ],
  },
  challenge: {
    title: '挑战榜',
    path: 'game/pk/talenlist',
    boards: [
      { type: 6, title: '大肺王', figure: '肺活量(fvc)', unit: 'ml', match: { type: 1 } },
      { type: 7, title: '呼吸肌', figure: '呼吸肌(mip)', unit: 'cmH2O', match: { type: 2 } },
      { type: 8, title: '财富王', figure: '累计获得呼吸豆' },
    ],
  },
  bird: {
    title: '小鸟飞翔',
    path: 'game/bird/talenlist',
    boards: [{ type: 5, figure: '成绩', unit: '米' }],
  },
  tree: {
    title: '摇钱树',
    path: 'game/swordsman/treegoldlist',
    boards: [{ type: 4, figure: '累计掉落呼吸豆' }],
  },
}

export const rankingKeys = Object.keys(rankings) as RankingKey[]
