import type { TabModel } from '../../navigation/tabModule'
import { BLUE_GRADIENT } from '../../ui/layers/statusBar'
import type { Shown } from '../../ui/shown'

interface HomeTab {
  readonly text: string
  /** How the tab begins at the top, beneath the phone's status bar. */
  readonly topColour: string
  readonly load: () => Promise<{ default: () => Shown<TabModel> }>
}

/** In the order of `HomeTab`. */
export const homeTabs: readonly HomeTab[] = [
  { text: '首页', topColour: BLUE_GRADIENT, load: () => import('../../measure/home/TrainingHomeTab') },
  { text: '历史', topColour: '#ffffff', load: () => import('../../health/trend/TrendTab') },
  { text: '报告', topColour: '#ffffff', load: () => import('../../health/report/latest/ReportTab') },
  { text: '我的', topColour: '#378eef', load: () => import('../../user/my/MyTab') },
]
