/*
 * Takes in reports of tests, trainings and therapies through two routes that share `save`. It
 * turns away trainings that are too short, stores the rest with `keepReport` and answers with the
 * new id. `breath/reportnew` also passes a function for `gains`, which adds the earnings and
 * perhaps advice to rest; `breath/report` leaves it at the empty default.
 */
import { isTraining, TrainModel } from '../../../src/measure/breath'
import { dateOf } from '../../../src/platform/dates'
import type { Api } from '../../api'
import { type Fields, wholeNumber } from '../../fields'
import { type BreathReport, figure, keepReport } from '../../health/reports'
import { taskDone } from '../../points/tasks'
import { fail, ok } from '../../reply'
import type { User } from '../../state'
import { fightingValueGain } from '../games/games'

/** A training of fewer breaths counts for nothing. */
const FEWEST_BREATHS = 2

/** Tests, trainings and therapies as the app posts them. Only a training that has just ended is told what it earned. */
export function postedReportRoutes({ post, state }: Api): void {
  const save = (user: User, body: Fields, gains: (report: BreathReport) => Fields = () => ({})) => {
    // This comes before `keepReport`, so a training of one breath leaves no trace. Tests and
    // therapies aren't held to the minimum.
    if (isTraining(wholeNumber(body.train_model)) && wholeNumber(body.breathe_count) < FEWEST_BREATHS)
      return fail('本次训练口数过少，未保存报告', 419)
    try {
      // The id goes out in two forms, nested and flat. For anything but a training, `&&` yields
      // false, which spreads to nothing, and `taskDone` isn't called.
      const report = keepReport(state, body)
      const ids = { report: { id: report.id }, report_id: report.id }
      return ok(
        { ...ids, ...gains(report), ...(isTraining(report.model) && taskDone(user, '连续训练天数')) },
        '保存成功',
      )
    } catch {
      return fail('数据格式错误')
    }
  }
  post('breath/report', ({ data, user }) => save(user, data))
  post('breath/reportnew', ({ data, user }) =>
    save(user, data, (report) => ({ ...gainsOf(report), message_fighting: adviceAfter(report) })),
  )

  // Runs after the report was kept, hence the advice starts at a count above 1. The day is that of
  // the report's own time, not of the clock.
  function adviceAfter({ personId, time }: BreathReport): string {
    const onThatDay = (other: BreathReport) => dateOf(other.time) === dateOf(time)
    const own = state.reports.filter((other) => other.personId === personId && isTraining(other.model))
    const count = own.filter(onThatDay).length
    return count > 1 ? `今天已训练${count}次，请注意休息` : ''
  }
}

/**
 * Every model but the inhale training is worded as exhaling. Figures are cut to fixed decimals for
 * display: a `ToVol` of 12.34 reads 12.3L.
 */
function gainsOf(report: BreathReport): Fields {
  const breath = report.model === TrainModel.inhaleTraining ? '吸气' : '呼气'
  return {
    fighting_value: fightingValueGain,
    report_alert: {
      is_alert: 1,
      row1: `本次完成${figure(report, 'breathe_count')}口气`,
      row2: `总${breath}量${figure(report, 'ToVol').toFixed(1)}L`,
      this_time_best: [
        `最大${breath}压：${figure(report, 'PkSIn').toFixed(0)}cmH2O`,
        `单口${breath}量：${figure(report, 'PkVol').toFixed(2)}L`,
      ],
    },
  }
}
