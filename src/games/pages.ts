import { definePage } from '../navigation/Page'
import type { GroupPlan } from './group/BreathGroup'

/** A bird that flies as far as one's breaths are deep and strong. It closes with the beans earned. */
export const BirdGamePage = definePage<GroupPlan, number>('BirdGamePage', () => import('./bird/BirdGamePage'))

/** Breaths shake beans from a tree. It closes with the beans earned by a task. `gameId` is the game record of who plays. */
export const MoneyTreePage = definePage<{ gameId: string }, number>(
  'MoneyTreePage',
  () => import('./tree/MoneyTreePage'),
)

/** The tree for whoever has no trainer at hand. Open it with `openMicrophoneTrial`. */
export const MicrophoneTreePage = definePage('MicrophoneTreePage', () => import('./tree/MicrophoneTreePage'))

/** The way into the matches, with the best results and the greatest wins. */
export const PkHomePage = definePage('PkHomePage', () => import('./matches/PkHomePage'))

/** The matches that run, for everybody to join. */
export const PkMatchListPage = definePage('PkMatchListPage', () => import('./matches/PkMatchListPage'))

export const MyPkMatchesPage = definePage('MyPkMatchesPage', () => import('./matches/MyPkMatchesPage'))

/** It closes with true once there's a new match. */
export const PkMatchCreatePage = definePage<void, true>(
  'PkMatchCreatePage',
  () => import('./matches/PkMatchCreatePage'),
)

export const PkMatchDetailPage = definePage<{ id: number }>(
  'PkMatchDetailPage',
  () => import('./matches/PkMatchDetailPage'),
)

export interface RankingsArgs {
  /** Otherwise only the first tab is shown. */
  showTabBar: boolean
  /** Begins with the total "功力" instead of its growth. */
  skillBoardFlag: boolean
  initialKey?: RankingKey
}
export type RankingKey = 'skill' | 'challenge' | 'bird' | 'tree'

export const RankingsPage = definePage<RankingsArgs>('RankingsPage', () => import('./rankings/RankingsPage'))

/** Where beans come from: signing in, tasks and the lucky draw. */
export const PointsCentrePage = definePage('PointsCentrePage', () => import('./points/PointsCentrePage'))

/** What the lucky draw can give. */
export const PrizePoolPage = definePage('PrizePoolPage', () => import('./prizes/PrizePoolPage'))

export const MyPrizesPage = definePage('MyPrizesPage', () => import('./prizes/MyPrizesPage'))

/** What has changed the user's balance. */
export const BeansDetailPage = definePage('BeansDetailPage', () => import('./points/BeansDetailPage'))
