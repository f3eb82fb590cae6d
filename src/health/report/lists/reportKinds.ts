import { type ApiResult, recordsOf } from '../../../api'
import { toInteger } from '../../../api/read'
import { type LungTestRecord, TrainModel } from '../../../measure/breath'
import { RespiratoryTestMenu, TrainingSetupScreen, VibrationTherapyScreen } from '../../../measure/pages'
import { openPage } from '../../../navigation/navigator'
import { dateOf } from '../../../platform/dates'
import type { PatientProfile } from '../../../session/PatientProfile'
import { BreathReportPage, ReportDocumentPage, type ReportKind, VibrationReportPage } from '../../pages'
import { pickReportIndicator, type ReportIndicator } from './pickReportIndicator'
import { TestReportDay, TrainingReportDay, type TrainingReportRecord } from './reportRecords'

/** A test, training or therapy as its card shows it. */
export interface Report {
  readonly id: number
  readonly groupKey: string
  readonly time: string
  readonly hasAlarm: boolean
  /** How well a test was done. */
  readonly grade?: string
  readonly indicators: readonly ReportIndicator[]
}

export interface ReportDay {
  readonly day: string
  /** How many reports the day has, though the list may bring fewer. */
  readonly count: number
  readonly reports: readonly Report[]
}

interface Opener {
  readonly person: PatientProfile
  /** Offers the report to whoever opened the list. */
  readonly chooseMode?: boolean
}

/** What the back end lists together. */
export interface ReportListDefinition {
  /** Follows the person's name above the reports of a single day. */
  readonly dayTitle: string
  /** Its tab, where a kind has several lists. */
  readonly tab?: string
  /** What the back end calls it in its lists, and in its calendar. */
  readonly type: 1 | 2
  readonly trainModel?: number
  readonly calendar: { readonly type: number; readonly trainModel: number }
  readonly valueHeading: '实测值' | '平均值'
  readonly readDays: (reply: ApiResult) => ReportDay[]
  /** Answers what was chosen on the page that it opens. */
  readonly open: (report: Report, opener: Opener) => Promise<string | number | undefined>
  /** What is said where there is no report, and how to get the first. */
  readonly empty: {
    readonly message: string
    readonly button: string
    readonly start: () => Promise<unknown>
  }
}

const tests: ReportListDefinition = {
  dayTitle: '测试报告',
  type: 1,
  calendar: { type: 1, trainModel: 0 },
  valueHeading: '实测值',
  readDays: daysOf(TestReportDay, (test: LungTestRecord) => ({
    grade: test.level,
    indicators: [1, 2, 3].map((index) => pickReportIndicator(index, 1, 0, test)),
  })),
  open: ({ groupKey }, opener) => openPage(ReportDocumentPage, { groupKey, ...opener }),
  empty: {
    message: '您暂时还没有测试报告哦，快去进行呼吸测试吧！创建自己的第一份报告。',
    button: '进行呼吸测试',
    start: () => openPage(RespiratoryTestMenu),
  },
}

const trainings = (trainModel: number, tab: string): ReportListDefinition => ({
  dayTitle: `${tab}训练报告`,
  tab,
  type: 2,
  trainModel,
  calendar: { type: 2, trainModel },
  valueHeading: '实测值',
  readDays: daysOf(TrainingReportDay, (training: TrainingReportRecord) => ({
    indicators: [1, 2, 3].map((index) => pickReportIndicator(index, 2, trainModel, null, training)),
  })),
  open: ({ id }, opener) => openPage(BreathReportPage, { recordId: id, trainModel, ...opener }),
  empty: {
    message: '您暂时还没有呼吸训练报告哦，快去进行呼吸训练吧！创建自己的第一份报告。',
    button: '进行呼吸训练',
    start: () => openPage(TrainingSetupScreen, { purpose: 'train' }),
  },
})

const therapies: ReportListDefinition = {
  dayTitle: '气道廓清报告',
  type: 2,
  trainModel: TrainModel.vibration,
  calendar: { type: 3, trainModel: TrainModel.inhaleTraining },
  valueHeading: '平均值',
  readDays: daysOf(TestReportDay, (therapy: LungTestRecord) => ({
    indicators: [6, 7, 8].map((index) => pickReportIndicator(index, 2, TrainModel.vibration, therapy)),
  })),
  open: async ({ id }, { person }) => {
    await openPage(VibrationReportPage, { recordId: id, person })
    return undefined
  },
  empty: {
    message: '您还没有气道廓清报告哦，如有需要请进行气道廓清训练！',
    button: '进行气道廓清',
    start: () => openPage(VibrationTherapyScreen),
  },
}

/** All that the lists have to know of each kind of report. The title follows the person's name. */
export const reportKinds: Record<ReportKind, { title: string; lists: readonly ReportListDefinition[] }> = {
  tests: { title: '肺功能报告', lists: [tests] },
  trainings: {
    title: '训练报告',
    lists: [trainings(TrainModel.inhaleTraining, '吸气'), trainings(TrainModel.exhaleTraining, '呼气')],
  },
  therapies: { title: '振动正压通气报告', lists: [therapies] },
}

interface Stored {
  readonly id?: string | number
  readonly group_key?: string
  readonly time?: string
  readonly health_alarm?: number
}

/** Reads the days of a reply; `show` says what the cards have to tell of this kind. */
function daysOf<T extends Stored>(
  Day: { fromJson: (json: unknown) => { time?: string; num?: number; data: readonly T[] } },
  show: (stored: T) => { grade?: string; indicators: ReportIndicator[] },
) {
  return (reply: ApiResult): ReportDay[] =>
    recordsOf(reply, Day).map(({ time = '', num = 0, data }) => ({
      // It may be the time of the first report.
      day: dateOf(time),
      count: num,
      reports: data.map((stored) => ({
        id: toInteger(stored.id) ?? 0,
        groupKey: stored.group_key ?? '',
        time: timeOfDay(stored.time),
        hasAlarm: (stored.health_alarm ?? 0) >= 1,
        ...show(stored),
      })),
    }))
}

function timeOfDay(moment = ''): string {
  const [, minute, seconds = ':00'] = /^\d{4}-\d\d-\d\d[ T](\d\d:\d\d)(:\d\d)?/.exec(moment) ?? []
  return minute ? minute + seconds : '--'
}
