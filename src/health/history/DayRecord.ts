import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { TrainModel } from '../../measure/breath'
import { openPage } from '../../navigation/navigator'
import type { PatientProfile } from '../../session/PatientProfile'
import {
  BreathReportPage,
  CoughPeakFlowReportPage,
  InhalerAssessmentReportScreen,
  InhalerTrainingResultScreen,
  TestReportPage,
  VibrationReportPage,
} from '../pages'

/** One entry of the list of all that a person did in a day. */
export const DayRecord = record({
  id: looseInteger.or(0),
  train_model: looseInteger.or(0),
  time: textForm.or('--'),
  group_key: textForm.or(''),
})
export type DayRecord = RecordOf<typeof DayRecord>

/** What several breaths or inhalations make up together is known by their group. */
const grouped: readonly number[] = [
  TrainModel.inhaleTest,
  TrainModel.exhaleTest,
  TrainModel.inhalerAssessment,
  TrainModel.inhalerTraining,
]

/** Where nothing tells which report it is, the latest of its kind would open, that of another day. */
export const namesReport = ({ id, train_model, group_key }: DayRecord): boolean =>
  grouped.includes(train_model) ? group_key !== '' : id !== 0

/** Opens the report of what a person did. */
export function openDayRecord({ id, train_model, group_key }: DayRecord, person: PatientProfile) {
  switch (train_model) {
    case TrainModel.inhaleTest:
    case TrainModel.exhaleTest:
      return openPage(TestReportPage, { groupKey: group_key, person })
    case TrainModel.inhaleTraining:
    case TrainModel.exhaleTraining:
      return openPage(BreathReportPage, { recordId: id, trainModel: train_model, person })
    case TrainModel.vibration:
      return openPage(VibrationReportPage, { recordId: id, person })
    case TrainModel.coughPeakFlow:
      return openPage(CoughPeakFlowReportPage, { recordId: id, person })
    case TrainModel.inhalerAssessment:
      return openPage(InhalerAssessmentReportScreen, { groupKey: group_key, person })
    case TrainModel.inhalerTraining:
      return openPage(InhalerTrainingResultScreen, { groupKey: group_key, person })
  }
}
