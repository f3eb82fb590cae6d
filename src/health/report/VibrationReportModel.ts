import { asObject } from '../../api'
import { LungTestRecord, VIBRATION_SAMPLE_SECONDS } from '../../measure/breath'
import type { PatientProfile } from '../../session/PatientProfile'
import { fetchBreathDetail } from '../../store'
import { type Chart, pressureWaveChart, targetPressureBand } from '../../ui/chart'
import { RecordViewModel } from '../../ui/states/RecordViewModel'
import { ownerOf } from './ownerOf'
import { asReported, type ReportPerson } from './ReportPerson'

const SHOWN_SECONDS = 5

/** The part of a saved wave around the highest frequency that the report shows; the samples up to `waveEnd`. */
export function shownVibrationWindow(count: number, maxFrequencyIndex: number) {
  const length = SHOWN_SECONDS / VIBRATION_SAMPLE_SECONDS
  if (count < length) return { waveStart: 0, waveEnd: count }
  const waveStart = Math.min(Math.max(0, maxFrequencyIndex - length / 2), count - length)
  return { waveStart, waveEnd: waveStart + length }
}

export interface VibrationReport {
  readonly therapy: LungTestRecord
  readonly waveStart: number
  readonly waveEnd: number
  /** Missing where no wave was saved. */
  readonly chart?: Chart
}

/** One vibration therapy. */
export class VibrationReportModel extends RecordViewModel<VibrationReport> {
  person: ReportPerson

  constructor(
    private readonly recordId: number,
    private readonly named: PatientProfile | undefined,
  ) {
    super()
    this.person = asReported(named)
  }

  protected async loadData() {
    const json = asObject((await fetchBreathDetail(this.recordId, this.signal)).orThrow())
    this.person = asReported(await ownerOf(json, this.named))
    return json && withWave(LungTestRecord.fromJson(json))
  }
}

function withWave(therapy: LungTestRecord): VibrationReport {
  const points = therapy.pointArray?.[0]?.points ?? []
  const { waveStart, waveEnd } = shownVibrationWindow(points.length, therapy.QC_result ?? 0)
  if (!points.length) return { therapy, waveStart, waveEnd }

  const chart = pressureWaveChart(SHOWN_SECONDS)
  chart.addBand(targetPressureBand)
  // Fine enough to tell apart some 15 vibrations a second.
  chart.beginLiveSeries(0, '#2196f3').lineWidth = 1
  for (const [at, [, pressure]] of points.slice(waveStart, waveEnd).entries())
    chart.addChartPoint(at * VIBRATION_SAMPLE_SECONDS, pressure)
  return { therapy, waveStart, waveEnd, chart }
}
