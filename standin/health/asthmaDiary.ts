import { bodyOf, predictedPef } from '../../src/measure/breath'
import { dateText, localDate } from '../../src/platform/dates'
import type { Person } from '../state'

interface PeakFlow {
  id: number
  /** In L/min. */
  value: number
  /** Such as "08:05". */
  measurement_time: string
  is_auto: number
}

export interface DiaryDay {
  date: string
  peakFlows: PeakFlow[]
  /** The ids of those that the patient has marked. */
  symptoms: Set<number>
  isMedicated: boolean
}

interface Symptom {
  id: number
  name: string
  /** The colour that marks it in the month. What only brings symptoms on has none. */
  trend_type?: number
  /** Sample days have it if they are as bad as this, from 0 to 4. */
  least?: number
}

export const NO_SYMPTOM = 1

/** By type: without a complaint, everyday ones, alarming ones, and what brings them on. */
export const symptomGroups: readonly { name: string; symptomtype: number; symptoms: readonly Symptom[] }[] = [
  { name: '', symptomtype: 1, symptoms: [{ id: NO_SYMPTOM, name: '无症状', trend_type: 1 }] },
  {
    name: '日常症状',
    symptomtype: 2,
    symptoms: [
      { id: 2, name: '咳嗽', trend_type: 2, least: 1 },
      { id: 3, name: '胸闷', trend_type: 3, least: 1.6 },
      { id: 4, name: '活动后气喘', trend_type: 3, least: 2 },
    ],
  },
  {
    name: '加重症状',
    symptomtype: 4,
    symptoms: [
      { id: 5, name: '夜间憋醒', trend_type: 4, least: 2.4 },
      { id: 6, name: '急性发作', trend_type: 5, least: 3.2 },
    ],
  },
  {
    name: '诱发因素',
    symptomtype: 5,
    symptoms: [
      { id: 7, name: '冷空气' },
      { id: 8, name: '花粉' },
      { id: 9, name: '运动' },
    ],
  },
]

export const symptoms = symptomGroups.flatMap((group) => group.symptoms)

export const expectedPef = (person: Person) => Math.round(predictedPef(bodyOf(person)!))

/** How the back end calls the zone of a peak flow. */
export function zoneOf(value: number, person: Person): 'green' | 'yellow' | 'red' {
  const part = value / expectedPef(person)
  return part >= 0.8 ? 'green' : part >= 0.5 ? 'yellow' : 'red'
}

const diaries = new WeakMap<Person, Map<string, DiaryDay>>()

export function diaryDay(person: Person, date: string): DiaryDay {
  const diary = diaries.get(person) ?? new Map<string, DiaryDay>()
  diaries.set(person, diary)
  const day = diary.get(date) ?? sampleDay(person, date)
  diary.set(date, day)
  return day
}

/** The days of a month, written yyyy-MM, of which the patient has kept anything. */
export function daysKept(person: Person, month: string): DiaryDay[] {
  const [year, number] = month.split('-').map(Number)
  const length = new Date(year, number, 0).getDate() || 0
  return Array.from({ length }, (_, at) => dateText([year, number, at + 1]))
    .filter((date) => date <= localDate())
    .map((date) => diaryDay(person, date))
    .filter(({ peakFlows, symptoms, isMedicated }) => isMedicated || peakFlows.length + symptoms.size > 0)
}

/** Somebody with asthma has kept most of the days before today. */
function sampleDay(person: Person, date: string): DiaryDay {
  const day = Number(date.slice(-2))
  const empty = { date, peakFlows: [], symptoms: new Set<number>(), isMedicated: false }
  if (!person.asthma || date >= localDate() || day % 9 === 5) return empty
  // A cold around the middle of the month.
  const state = Math.max(0, 4 - Math.abs(day - 16) / 1.5) + (day % 4 === 0 ? 0.6 : 0)
  const morning = expectedPef(person) * (0.92 - 0.12 * state)
  const found = symptoms.filter(({ least = Infinity }) => state >= least).map(({ id }) => id)
  const peakFlow = (id: number, value: number, measurement_time: string) => ({
    id,
    value: Math.round(value),
    measurement_time,
    is_auto: 0,
  })
  return {
    date,
    peakFlows: [peakFlow(1, morning, '07:30'), peakFlow(2, 1.06 * morning, '20:15')],
    symptoms: new Set(found.length ? found : [NO_SYMPTOM]),
    isMedicated: state > 0.5 || day % 3 === 0,
  }
}
