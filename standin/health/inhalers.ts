import { NOT_PRESSED } from '../../src/measure/inhaler/InhalerDevice'
import { type Fields, wholeNumber } from '../fields'

type Inhaler = ReturnType<typeof inhaler>

type Range = readonly [least: number, most: number]

interface Kind {
  name: string
  medicine: string
  type_title: 'pMDI' | 'SMI' | 'DPI'
  /** From 0, which is hardly felt, to 5; and what makes the trainer feel like it. */
  resistance: readonly [level: number, load: number]
  /** In L/min: the best flow, what is effective on average, and what the peak may be. */
  flow: readonly [best: number, effective: Range, peak: Range]
  /** How long to inhale, in seconds. */
  inhaled: Range
  /** How much later than the inhalation the press may come, in seconds. */
  press?: number
}

/** As the app reads it in the list of inhalers and beside what was inhaled through it. */
function inhaler(
  { flow: [best, effective, peak], inhaled, resistance, press = 0, ...kind }: Kind,
  index: number,
) {
  return {
    ...kind,
    id: index + 1,
    create_time: '2025-03-18 09:20:00',
    type: ['pMDI', 'SMI', 'DPI'].indexOf(kind.type_title) + 1,
    target_load_level: String(resistance[0]),
    target_load: resistance[1],
    oif_rate: best,
    aeif_min: effective[0],
    aeif_max: effective[1],
    aeif_range: effective.join(),
    pef_range: peak.join(),
    inspt_min: inhaled[0],
    inspt_max: inhaled[1],
    bht_min: 5,
    bht_max: 10,
    hmct: press,
  }
}

export const inhalers = (
  [
    {
      name: '压力定量气雾剂',
      medicine: '沙丁胺醇',
      type_title: 'pMDI',
      resistance: [0, 3],
      flow: [30, [20, 40], [20, 60]],
      inhaled: [4, 5],
      press: 1,
    },
    {
      name: '软雾吸入剂',
      medicine: '噻托溴铵、奥达特罗',
      type_title: 'SMI',
      resistance: [1, 5],
      flow: [30, [15, 45], [15, 60]],
      inhaled: [3, 5],
      press: 1,
    },
    {
      name: '多剂量干粉吸入器',
      medicine: '布地奈德、福莫特罗',
      type_title: 'DPI',
      resistance: [4, 18],
      flow: [60, [48, 72], [48, 90]],
      inhaled: [2, 3],
    },
    {
      name: '低阻力胶囊干粉吸入器',
      medicine: '茚达特罗、格隆溴铵',
      type_title: 'DPI',
      resistance: [1, 12],
      flow: [80, [64, 96], [64, 120]],
      inhaled: [2, 3],
    },
    {
      name: '高阻力胶囊干粉吸入器',
      medicine: '噻托溴铵',
      type_title: 'DPI',
      resistance: [5, 28],
      flow: [40, [25, 55], [25, 70]],
      inhaled: [2, 3],
    },
  ] satisfies Kind[]
).map(inhaler)

export const inhalerOf = (id: unknown) => inhalers.find((inhaler) => inhaler.id === wholeNumber(id))

/** What is to be said of an inhalation that was posted, by the limits of its inhaler. */
export function judged(inhaler: Inhaler, body: Fields) {
  const { type_title, inspt_min, bht_min, hmct } = inhaler
  const [slowest, fastest] = inhaler.pef_range.split(',').map(Number)
  const peak = Number(body.inhale_flow)
  const delay = Number(body.tsln)
  const slow = peak < slowest
  const fast = peak > fastest
  const short = Number(body.medicine_eit) < inspt_min
  const released = Number(body.medicine_bht) < bht_min

  const faults: [verdict: string, advice: string][] = []
  if (slow) faults.push(['吸气偏慢，吸入的药量可能不够', `吸气再快一些，流速要超过${slowest}L/min`])
  if (fast) faults.push(['吸气偏快，药物容易留在口腔里', `吸气再慢一些，流速不要超过${fastest}L/min`])
  // A flow that was wrong was never right for long either.
  if (short && !slow && !fast) faults.push(['最佳吸气时间偏短', `平稳地吸气，至少${inspt_min}秒`])
  if (released) faults.push(['屏气时间偏短', `吸气后屏气至少${bht_min}秒`])
  if (hmct && Math.abs(delay) > hmct)
    faults.push([delay === NOT_PRESSED ? '没有检测到按药' : '按药和吸气没有同步', '开始吸气时就按药'])

  const suitable = !slow && !fast
  return {
    suitable,
    score: suitable ? 100 - 20 * faults.length : 0,
    pef_pifr: suitable ? 1 : 0,
    pef_eit: short ? 0 : 1,
    pef_bht: released ? 0 : 1,
    // The app tells by the kind of inhaler in it whether there was anything to press.
    result: `${type_title}装置：${faults.map(([verdict]) => verdict).join('；') || '吸气方式正确'}`,
    suggestion: `${faults.map(([, advice]) => advice).join('；') || '请保持这样的吸气方式'}。`,
  }
}
