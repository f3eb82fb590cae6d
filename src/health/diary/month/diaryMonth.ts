import { asObject } from '../../../api'
import { Field, looseInteger, looseNumber, type RecordOf, record, textForm } from '../../../api/read'

/** Only the number 1 means yes. */
const isOne = new Field<boolean>((value) => value === 1).or(false)

/** The highest peak flows of a day in L/min; 0 where none was measured. */
export const PefDailyPeak = record({
  morningMax: looseNumber.or(0).from('morning_max'),
  eveningMax: looseNumber.or(0).from('after_max'),
  isDrug: isOne.from('isDrug', 'is_drug'),
  /** Of the month; 0 where the back end names none. */
  day: looseInteger.or(0),
})
export type PefDailyPeak = RecordOf<typeof PefDailyPeak>

const Symptom = record({
  name: textForm.or(''),
  isSelect: isOne.from('selected'),
  symptomType: looseInteger.from('trend_type'),
})

/** Whether medication was taken on a day, and which of the symptoms that the diary asks for occurred. */
export const SymptomDayEntry = record({
  day: looseInteger.or(0),
  isDrug: isOne.from('is_drug'),
  data: new Field<RecordOf<typeof Symptom>[]>((value) =>
    Array.isArray(value) ? value.map((symptom) => Symptom.fromJson(asObject(symptom) ?? {})) : undefined,
  ).or([]),
})
export type SymptomDayEntry = RecordOf<typeof SymptomDayEntry>

/** Where the chart and its zones end, in L/min: green above `yellowTop`, red below `redTop`. */
export function pefBounds(expectedPef: number, peaks: readonly PefDailyPeak[]) {
  const measured = peaks.flatMap(({ morningMax, eveningMax }) => [morningMax, eveningMax])
  return {
    axisTop: Math.max(1.25 * expectedPef, ...measured),
    yellowTop: 0.8 * expectedPef,
    redTop: 0.5 * expectedPef,
  }
}

export const daysInMonth = (year: number, month: number) => new Date(year, month, 0).getDate()

/** The month's days, each with its record if there is one. Records that name no day stand in their order. */
export function peaksByDay(peaks: readonly PefDailyPeak[], dayCount: number): (PefDailyPeak | undefined)[] {
  return Array.from(
    { length: dayCount },
    (_, at) => peaks.find(({ day }) => day === at + 1) ?? (peaks[at]?.day === 0 ? peaks[at] : undefined),
  )
}

const markColours = ['#61dde4', '#03bc5b', '#fca001', '#fca001', '#fca001', '#f15353']
const MEDICATION = 0
const NONE = -1

interface SymptomRow {
  title: string
  /** One for each of the days: its colour, or null where there's nothing to mark. */
  marks: (string | null)[]
}

/** A line for medication, then one for each symptom by its name, for days may list different ones. */
export function symptomRows(days: readonly SymptomDayEntry[]): SymptomRow[] {
  // One without a name is what other days have in its place.
  const nameAt = (place: number) => days.find(({ data }) => data[place]?.name)?.data[place]?.name ?? ''
  const symptoms = days.map(({ data }) =>
    data.map((symptom, place) => ({ ...symptom, name: symptom.name || nameAt(place) })),
  )
  const names = new Set(symptoms.flat().map(({ name }) => name))
  return [
    { title: '用药', marks: days.map(({ isDrug }) => markColour(isDrug ? MEDICATION : NONE)) },
    ...Array.from(names, (title) => ({
      title,
      marks: symptoms.map((ofDay) =>
        markColour(ofDay.find(({ name, isSelect }) => isSelect && name === title)?.symptomType),
      ),
    })),
  ]
}

function markColour(value = NONE): string | null {
  if (value === NONE) return null
  return markColours.at(value % markColours.length)!
}
