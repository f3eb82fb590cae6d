import { Chart, type RangeBand } from './Chart'

const breathColours = ['#0296ff', '#ffb400', '#a0da7c']

/** The colour of the curve number `index`. */
export function breathColour(index: number): string {
  return breathColours[index] ?? breathColours[0]!
}

/** Flow over volume, as in a lung-function test. */
export function flowVolumeChart(): Chart {
  return new Chart({
    look: 'curve',
    yMin: -1,
    yMax: 13,
    yDivisions: 14,
    yTitle: '流速（L/s）',
    xMax: 8,
    xDivisions: 8,
    xTitle: '容积（L）',
  })
}

/** The flow of coughs over time. */
export function coughFlowChart(): Chart {
  return new Chart({
    look: 'curve',
    yMin: 0,
    yMax: 400,
    yDivisions: 10,
    yTitle: 'PCF(L/min)',
    xMax: 2,
    xDivisions: 2,
  })
}

/** The flow of an inhalation over time, with room above the highest flow aimed at. */
export function inhalerFlowChart(highestTarget: number): Chart {
  const yMax = Math.ceil(highestTarget) + 10
  return new Chart({
    look: 'curve',
    yMin: 0,
    yMax,
    yDivisions: Math.trunc(yMax / 10),
    yTitle: 'PIFr L/min',
    xMax: 5,
    xDivisions: 4,
    xTitle: 's',
    growsBySteps: true,
  })
}

/** The pressure waves of vibration therapy, over this many seconds. */
export function pressureWaveChart(seconds: number): Chart {
  return new Chart({
    look: 'wave',
    yMin: 0,
    yMax: 30,
    yDivisions: 5,
    yTitle: '压力(cmH2O)',
    xMax: seconds,
    xDivisions: seconds,
    xTitle: '时间(s)',
  })
}

/** The pressure to aim at in vibration therapy. */
export const targetPressureBand: RangeBand = {
  firstValue: 10,
  secondValue: 20,
  colours: ['#86d6ff', '#fff', '#86d6ff'],
}
