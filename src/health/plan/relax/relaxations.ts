import { NoticeWebPage } from '../../../media/pages'
import { openPage } from '../../../navigation/navigator'
import { config } from '../../../platform/config'
import { PlanType } from '../PlanRecord'

export interface Relaxation {
  readonly title: string
  readonly planType: number
  /** Path of the web page that explains it. */
  readonly explanation: string
  readonly usageEvent: string
}

export const sleepAid: Relaxation = {
  title: '助眠呼吸法',
  planType: PlanType.sleepAid,
  explanation: 'plan/view/hypnosis',
  usageEvent: 'qzvn_00006',
}

export const meditation: Relaxation = {
  title: '冥想观呼吸',
  planType: PlanType.meditation,
  explanation: 'plan/view/meditation',
  usageEvent: 'qzvn_00008',
}

/** Answers true once the user has read it. */
export const openExplanation = ({ title, explanation }: Relaxation) =>
  openPage(NoticeWebPage, { title, url: config.apiHost + explanation })
