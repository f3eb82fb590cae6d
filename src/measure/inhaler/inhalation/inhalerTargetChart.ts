import { type Chart, type ChartSeries, chartSeries, filledArea, inhalerFlowChart } from '../../../ui/chart'
import type { LitresPerMinute } from '../../breath'
import type { InhalerDevice } from '../InhalerDevice'

const GREY = 'rgb(102 102 102 / 45%)'
const BLUE = 'rgb(55 142 239 / 70%)'
const FAINT_BLUE = 'rgb(55 142 239 / 14%)'
/** In seconds. */
const DASHES = [1 / 18, 1 / 9]
const LAST_DASH = 5
/** How far from the best flow an inhalation may lie in the band. */
const TOLERANCE: LitresPerMinute = 5

/** The flow through an inhaler, over what it aims at: a band around the best flow, between two limits. */
export function inhalerTargetChart({ oif_rate, aeif_min, aeif_max, inspt_min }: InhalerDevice): Chart {
  const chart = inhalerFlowChart(aeif_max)
  chart.addBackgroundSeries(
    filledArea(
      FAINT_BLUE,
      points(
        [0, 0],
        [0.2, oif_rate + TOLERANCE],
        [inspt_min + 0.4, oif_rate + TOLERANCE],
        [inspt_min + 0.6, 0],
        [inspt_min + 0.4, 0],
        [inspt_min + 0.2, oif_rate - TOLERANCE],
        [0.4, oif_rate - TOLERANCE],
      ),
    ),
    chartSeries(GREY, points([0, 0], [0.3, oif_rate], [inspt_min + 0.3, oif_rate], [inspt_min + 0.5, 0]), 1),
    limit(aeif_min),
    limit(aeif_max),
  )
  return chart
}

const limit = (flow: LitresPerMinute): ChartSeries => ({
  ...chartSeries(BLUE, points([0, flow], [LAST_DASH, flow]), 1),
  dashes: DASHES,
})

const points = (...places: readonly (readonly [number, number])[]) => places.map(([x, y]) => ({ x, y }))
