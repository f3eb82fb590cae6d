import type { ComponentType } from 'react'
import type { BaseModel } from '../../ui/BaseModel'
import { BLUE_GRADIENT } from '../../ui/layers/statusBar'
import { type Shown, shown } from '../../ui/shown'

/** A tab's model lives as long as the home shell; `start` runs when the tab is first shown. */
export interface TabModel extends BaseModel {
  start(): void
}

interface HomeTab {
  readonly text: string
  /** How the tab begins at the top, beneath the phone's status bar. */
  readonly topColour: string
  readonly load: () => Promise<{ default: () => Shown<TabModel> }>
}

/** Ties a tab's view to its model; a tab's file exports this by default. */
export function tabModule<M extends TabModel>(
  Model: new () => M,
  View: ComponentType<{ model: M }>,
): () => Shown<M> {
  return () => shown(new Model(), View)
}

export const homeTabs: readonly HomeTab[] = [
  { text: '首页', topColour: BLUE_GRADIENT, load: () => import('../../measure/home/TrainingHomeTab') },
  { text: '历史', topColour: '#ffffff', load: () => import('../../health/trend/TrendTab') },
  { text: '报告', topColour: '#ffffff', load: () => import('../../health/report/ReportTab') },
  { text: '我的', topColour: '#378eef', load: () => import('../../user/my/MyTab') },
]
