import { definePage } from '../../navigation/Page'
import type { PrescriptionPhoto } from './actionPlan/actionPlanRecords'
import type { EducationItem } from './dayRecords'

/** Symptoms, doses and peak flow of somebody with asthma, day by day. */
export const AsthmaDiaryPage = definePage('AsthmaDiaryPage', () => import('./AsthmaDiaryPage'))

/** Which medicines to take when, in three zones, and whom to call. The day is written "yyyy-MM-dd". */
export const ActionPlanPage = definePage<{ day: string }>(
  'ActionPlanPage',
  () => import('./actionPlan/ActionPlanPage'),
)

/** All prescriptions that were photographed for the action plan. */
export const PrescriptionPhotoGridPage = definePage<{ photos: readonly PrescriptionPhoto[] }>(
  'PrescriptionPhotoGridPage',
  () => import('./actionPlan/PrescriptionPhotoGridPage'),
)

/** The questionnaires on asthma, and which of them wait to be filled in. */
export const AsthmaScaleListPage = definePage('AsthmaScaleListPage', () => import('./AsthmaScaleListPage'))

/** A lesson: its film and its text. */
export const EducationArticlePage = definePage<{ item: EducationItem }>(
  'EducationArticlePage',
  () => import('./EducationArticlePage'),
)

/** How medicines are taken, by film and by class. */
export const MedicationGuidePage = definePage(
  'MedicationGuidePage',
  () => import('../medicationGuide/MedicationGuidePage'),
)

/** A month of the diary of the person measured, across the whole screen, to show the doctor. */
export const PefDiaryReportPage = definePage('PefDiaryReportPage', () => import('./month/PefDiaryReportPage'))
