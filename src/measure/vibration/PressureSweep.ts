/*
 * Draws live pressure samples into two chart series that take turns: one grows from the left while
 * the other keeps the previous sweep in a faint colour.
 */
import { pressureWaveChart, targetPressureBand } from '../../ui/chart'
import { type CmH2O, VIBRATION_SAMPLE_SECONDS } from '../breath'

const SWEEP_SECONDS = 4
/**
 * Both edges get a sample, hence the 1: at 0.002 seconds a sample, 4 / 0.002 + 1 = 2001.
 */
const SAMPLES_TO_A_SWEEP = SWEEP_SECONDS / VIBRATION_SAMPLE_SECONDS + 1

const DRAWN_NOW = '#2196f3'
const DRAWN_BEFORE = 'rgb(0 0 0 / 12%)'

/** The pressure of the last seconds as a wave, which starts over at the left edge while the one before fades. */
export class PressureSweep {
  readonly chart = pressureWaveChart(SWEEP_SECONDS)
  private current = this.chart.beginLiveSeries(0, DRAWN_NOW)
  private before = this.chart.beginLiveSeries(1, DRAWN_BEFORE)
  private samples = 0

  constructor() {
    this.chart.addBand(targetPressureBand)
  }

  add(pressure: CmH2O) {
    if (this.samples === SAMPLES_TO_A_SWEEP) this.startOver()
    const time = this.samples++ * VIBRATION_SAMPLE_SECONDS
    this.chart.addChartPoint(time, pressure, this.current)
    this.chart.setChartCursor(time)
  }

  /**
   * The series swap roles, so no points are copied; the older one is emptied and drawn anew.
   */
  private startOver() {
    ;[this.current, this.before] = [this.before, this.current]
    this.current.colour = DRAWN_NOW
    this.current.points = []
    this.before.colour = DRAWN_BEFORE
    this.samples = 0
    this.chart.redraw()
  }
}
