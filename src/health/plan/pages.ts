import { definePage } from '../../navigation/Page'
import type { PlanRecord } from './PlanRecord'

/** The small tasks of each day. */
export const PlanHomePage = definePage<{ hasWeeklyReport: boolean }>(
  'PlanHomePage',
  () => import('./PlanHomePage'),
)

export interface PlanTaskArgs {
  record: PlanRecord
  /** Written "yyyy-MM-dd": today or, to check in late, the day before. */
  planDate: string
}

/** A simple task of a day. It closes with true once it's checked in. */
export const PlanCheckInPage = definePage<PlanTaskArgs, true>(
  'PlanCheckInPage',
  () => import('./PlanCheckInPage'),
)

export interface PlanIntroArgs extends PlanTaskArgs {
  title: string
  /** What the button says that checks in, or leads to the training. */
  actionText: string
}

/**
 * A task with a film that shows how it's done. It closes with true once it's checked in, or to go on to the training that
 * it introduces.
 */
export const PlanIntroPage = definePage<PlanIntroArgs, true | 'training'>(
  'PlanIntroPage',
  () => import('./PlanIntroPage'),
)

/** Which tasks there are each day, how much of them, and when to be reminded. */
export const EditPlanPage = definePage('EditPlanPage', () => import('./EditPlanPage'))

/** How the week went. */
export const WeeklyReportPage = definePage('WeeklyReportPage', () => import('./WeeklyReportPage'))

/** Music to meditate by. */
export const MeditationPage = definePage('MeditationPage', () => import('./relax/MeditationPage'))

/** Breathes with somebody who wants to sleep. A whole set counts as done for the task of a plan, if it's one. */
export const SleepAidBreathingPage = definePage<PlanTaskArgs | undefined>(
  'SleepAidBreathingPage',
  () => import('./relax/SleepAidBreathingPage'),
)
