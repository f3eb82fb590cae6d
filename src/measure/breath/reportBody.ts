import type { ReportSource } from './codes'
import { buildCurveRecords } from './curveRecords'
import type { CurveRecord, DeviceBreathResult } from './DeviceBreathResult'

export interface ReportContext {
  userId: number
  /** The person measured, as the contact's record has it. */
  patientId: number | string
  /** The connected trainer's, or the one that was connected when the session began. */
  deviceName: string
  source: ReportSource
  indicators?: {
    strength_value: number
    vigour_value: number
    power_value: number
    resilience_value: number
  }
  /** 1: the back end shall judge the quality of the curves. */
  needAiQc?: 0 | 1
  toneCount?: number
  totalTime?: number | string
}

export type ReportBody = ReturnType<typeof buildReportBody>

/** The breath report of a summarised result. Its curves are still plain: see `packCurves`. */
export function buildReportBody(result: DeviceBreathResult, context: ReportContext, now = new Date()) {
  const { userId, patientId, deviceName, source, indicators, needAiQc, toneCount, totalTime } = context

  return {
    ...result.toMap(),
    account: String(patientId),
    version: 8,
    deviceModel: deviceModelOf(deviceName),
    pointArray: (result.pointArray ?? buildCurveRecords(result)) as CurveRecord[] | string,
    time: Math.floor(now.getTime() / 1000),
    date: todayDateKey(now),
    sn: deviceName,
    status: 0,
    uid: userId,
    jzrid: patientId,
    source,
    ...(indicators && {
      strength_value: indicators.strength_value,
      energy_value: indicators.vigour_value,
      power_value: indicators.power_value,
      resilience_value: indicators.resilience_value,
    }),
    ...(needAiQc !== undefined && { need_ai_qc: needAiQc }),
    ...(toneCount !== undefined && { tone_count: toneCount }),
    ...(totalTime !== undefined && { total_time: totalTime }),
  }
}

/** The trainer's model is the beginning of its name. */
export function deviceModelOf(deviceName: string): string {
  if (deviceName.includes('NE')) return deviceName.slice(0, 4)
  return deviceName.slice(0, deviceName[2] === 'A' ? 3 : 2)
}

/** The day as the number yyMMdd. */
export function todayDateKey(now: Date): number {
  return (now.getFullYear() % 100) * 10_000 + (now.getMonth() + 1) * 100 + now.getDate()
}
