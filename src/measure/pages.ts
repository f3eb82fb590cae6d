import { definePage } from '../app/navigation/Page'

export interface TestMenuArgs {
  /** Opened for a match: a finished sequence closes the menu with its grade instead of offering the report. */
  forMatch?: boolean
}

/** Where every test on the trainer starts. For a match it closes with the grade of the exhale test. */
export const RespiratoryTestMenu = definePage<TestMenuArgs | undefined, string>(
  'RespiratoryTestMenu',
  () => import('./test/RespiratoryTestMenu'),
)

/** 1 inhale, 2 exhale. */
export type TestKind = 1 | 2

export interface LungTestArgs {
  firstTestKind: TestKind
  /** Goes on with the other kind once the first one is saved. */
  bothKinds?: boolean
  /** What the page is closed with: a `TestVisit`, the peak flow in L/s, or true for a test that a plan asked for. */
  answer?: 'visit' | 'peakFlow' | 'done'
  /** Ties the inhale and the exhale test of one report together. */
  groupKey?: string
}

/** How far a visit to the test page came. An empty one was left before a test was complete. */
export interface TestVisit {
  /** 1: only the inhale test was saved; 2: only the exhale test; 3: nothing is left to do. */
  isall?: 1 | 2 | 3
  /** The saved report; missing when the result waits on the phone. */
  id?: string
  /** The grade of the exhale test. */
  result?: string
  group_key?: string
}

export const LungTestScreen = definePage<LungTestArgs, TestVisit | number | true>(
  'LungTestScreen',
  () => import('./test/LungTestScreen'),
)

export const CoughPeakFlowTestScreen = definePage(
  'CoughPeakFlowTestScreen',
  () => import('./test/CoughPeakFlowTestScreen'),
)
