import { type ApiResult, asObject } from '../../../api'
import { decompressPointData, fromTransport } from '../../../api/compressedText'
import {
  Field,
  list,
  looseInteger,
  looseNumber,
  number,
  type RecordOf,
  record,
  recordOrNone,
  textForm,
  toNumber,
} from '../../../api/read'
import { readableList } from '../../../api/readable'
import { NOT_PRESSED } from '../../../measure/inhaler'
import { log } from '../../../platform/log'
import { lookupText } from '../../../platform/texts'
import { ReportModel } from '../ReportModel'
import { fetchLatestMedicationBreathDetails, fetchMedicineSkillList, TRAINING } from './inhalerRequests'

const CurveOfBreath = record({ points: list(list(number)).or([]) })

/** The flows of each breath in L/s. These records carry their curve as it was sent. One that can't be read is none. */
const flowCurves = new Field((sent) => {
  try {
    const breaths = JSON.parse(decompressPointData(fromTransport(String(sent))))
    return list(CurveOfBreath)
      .read(breaths, 'pointArray')
      ?.map(({ points }) => points.map(([flow = 0]) => flow))
  } catch (error) {
    log('curve is unreadable', error)
    return undefined
  }
})

/** One inhalation. Flows are in L/min, volumes in litres, times in seconds, shares in percent. */
const Maneuver = record({
  /** 0 where it failed. */
  score: looseNumber.or(0),
  type: looseInteger,
  data: recordOrNone(
    record({
      inhale_flow: looseNumber,
      vol_rate: looseNumber,
      bht_rate: looseNumber,
      /** How late the inhaler was pressed. */
      tsln: looseNumber,
      inhale_time: looseNumber,
    }),
  ),
  profile: recordOrNone(record({ medicine_eit: textForm, medicine_bht: textForm })),
  breath: recordOrNone(record({ PkVol: textForm, curves: flowCurves.from('pointArray').or([]) })),
  pifr_avg: looseNumber,
  result: textForm.or(''),
  suggestion: textForm.or(''),
  apparatus: recordOrNone(record({ name: textForm })),
})
export type Maneuver = RecordOf<typeof Maneuver>

export const InhalerTraining = record({
  maneuvers: readableList(Maneuver).from('data').or([]),
  count: looseInteger.or(0),
})
export type InhalerTraining = RecordOf<typeof InhalerTraining>

/** The inhalations of one training with an inhaler: the latest one, or the one with this group key. */
export class InhalerTrainingResultModel extends ReportModel<InhalerTraining> {
  constructor(private readonly groupKey = '') {
    super()
  }

  protected request(patientId: number): Promise<ApiResult> {
    return this.groupKey
      ? fetchMedicineSkillList(this.groupKey, this.signal)
      : fetchLatestMedicationBreathDetails(patientId, TRAINING, this.signal)
  }

  protected read(data: unknown): InhalerTraining | undefined {
    const training = InhalerTraining.fromJson(asObject(data) ?? {})
    return training.maneuvers.length ? training : undefined
  }
}

export const ALERT_RED = '#ec5b32'

/** Red for what is missing or isn't above zero. Where there is no text, nothing is known to be wrong. */
export function valueAlertColour(text?: string): string {
  const value = toNumber(text)
  return text === 'null' || (value !== undefined && value <= 0) ? ALERT_RED : '#333333'
}

/** Of a part that is missing as a whole nothing is known. */
const colourIn = (part: object | undefined, value: unknown) => valueAlertColour(part && String(value ?? null))

const decimals = (value: number | undefined) => value?.toFixed(2) ?? '--'

interface ManeuverFigure {
  readonly label: string
  readonly value: string
  readonly unit?: string
  readonly colour?: string
}

export function maneuverFigures(maneuver: Maneuver): ManeuverFigure[] {
  const { type, data, profile, breath, pifr_avg } = maneuver
  return [
    {
      label: lookupText('xiqifengliusu'),
      value: decimals(data?.inhale_flow),
      unit: 'L/min',
      colour: colourIn(data, data?.inhale_flow),
    },
    { label: lookupText('youxiaoshijian'), value: profile?.medicine_eit ?? '--', unit: 's' },
    {
      label: lookupText('youxiaoxiqirongji'),
      value: decimals(toNumber(breath?.PkVol)),
      unit: 'L',
      colour: colourIn(breath, breath?.PkVol),
    },
    { label: lookupText('youxiaoxiqirongjizhanbi'), value: decimals(data?.vol_rate), unit: '%' },
    {
      label: lookupText('xiqihoubingqishijian'),
      value: profile?.medicine_bht ?? '--',
      unit: 's',
      colour: colourIn(profile, profile?.medicine_bht),
    },
    type === 2
      ? { label: lookupText('youxiaoxiqishijianzhanbi'), value: decimals(data?.bht_rate), unit: '%' }
      : { label: lookupText('shoukouxietiaoshijian'), ...pressDelay(maneuver), colour: ALERT_RED },
    { label: '平均吸气流速', value: decimals(pifr_avg), unit: '(L/min)' },
    { label: '吸气时间', value: decimals(data?.inhale_time), unit: 's' },
  ]
}

/** It always stands out. The verdict names the kind of a powder inhaler, which nobody presses. */
function pressDelay({ result, data }: Maneuver) {
  if (result.includes('DPI')) return { value: '--' }
  if (data?.tsln === undefined || data.tsln === NOT_PRESSED) return { value: '未检测到' }
  return { value: data.tsln.toFixed(1), unit: 's' }
}
