import { daysInMonth, type PefDailyPeak, peaksByDay, pefBounds } from './diaryMonth'
import styles from './PefChartBlock.module.css'
import { useViewUpTo } from './useViewUpTo'

const ROW = 32
/** The peak flows lie below the two rows for the time of day and for medication. */
const TOP = 2 * ROW
const HEIGHT = 160
const BOTTOM = TOP + HEIGHT
const CHART_HEIGHT = 260
const AXIS_WIDTH = 70
const MONTH_WIDTH = 1930
const LEVELS = 10
/** The first and the last value would be cut off if they stood closer to the ends. */
const VALUE_MARGIN = 18

interface PefChartBlockProps {
  year: number
  month: number
  peaks: readonly PefDailyPeak[]
  /** 0 where it isn't known: then there are no zones. */
  expectedPef: number
}

/** The peak flows of a month against what is expected: the axis stays while the month scrolls sideways. */
export function PefChartBlock({ year, month, peaks, expectedPef }: PefChartBlockProps) {
  const { axisTop, yellowTop, redTop } = pefBounds(expectedPef, peaks)
  const heightOf = (pef: number) => BOTTOM - (axisTop && (HEIGHT * pef) / axisTop)
  const days = peaksByDay(peaks, daysInMonth(year, month))
  const newest = days.findLastIndex((record, at) => dayText(record, at).length > 0)
  const zones = [
    { colour: '#f2ffe6', from: heightOf(axisTop), to: heightOf(yellowTop) },
    { colour: '#fdf3af', from: heightOf(yellowTop), to: heightOf(redTop) },
    { colour: '#ffe2db', from: heightOf(redTop), to: BOTTOM },
  ]
  return (
    <div className={styles.block}>
      <Axis levels={[0.95 * axisTop, expectedPef, yellowTop, redTop]} heightOf={heightOf} />
      <div className={styles.month} ref={useViewUpTo((newest + 1.5) / days.length)}>
        <svg
          viewBox={`0 0 ${MONTH_WIDTH} ${CHART_HEIGHT}`}
          role="img"
          aria-label={[`${month}月 PEF`, ...days.flatMap(dayText)].join(', ')}
        >
          {expectedPef > 0 &&
            zones.map(({ colour, from, to }) => (
              <rect key={colour} width={MONTH_WIDTH} y={from} height={to - from} fill={colour} />
            ))}
          <Grid dayCount={days.length} />
          <Peaks days={days} heightOf={heightOf} />
        </svg>
      </div>
    </div>
  )
}

/** How a day is told to those who can't see it. */
function dayText(record: PefDailyPeak | undefined, at: number): string[] {
  if (!record) return []
  const { morningMax, eveningMax, isDrug } = record
  const parts = [
    morningMax && `早 ${morningMax.toFixed(1)}`,
    eveningMax && `晚 ${eveningMax.toFixed(1)}`,
    isDrug && '用药',
  ].filter(Boolean)
  return parts.length ? [`${at + 1}日 ${parts.join(' ')}`] : []
}

const linesBetweenRows = (width: number) => [0, ROW, TOP, BOTTOM].map((y) => `M0 ${y}H${width}`).join('')

interface HeightOf {
  /** Where a peak flow lies in the chart. */
  heightOf: (pef: number) => number
}

function Axis({ levels, heightOf }: HeightOf & { levels: readonly number[] }) {
  return (
    <svg className={styles.axis} viewBox={`0 0 ${AXIS_WIDTH} ${CHART_HEIGHT}`} aria-hidden>
      <path
        className={styles.line}
        d={`${linesBetweenRows(AXIS_WIDTH)}M.5 0V${BOTTOM}M${AXIS_WIDTH - 0.5} 0V${BOTTOM}`}
      />
      <text x="65" y={1.5 * ROW} className={styles.end}>
        用药
      </text>
      <text x="65" y="235" className={styles.end}>
        (日)
      </text>
      <text transform={`translate(13 ${TOP + HEIGHT / 2}) rotate(-90)`}>呼气峰值流速PEF(L/min)</text>
      {/* Where nothing is expected, the levels of the zones are one and the same. */}
      {[...new Set(levels)].map((level) => (
        <text key={level} x="67" y={heightOf(level)} className={styles.end}>
          {level.toFixed(0)}
        </text>
      ))}
    </svg>
  )
}

/** A column for each day, halved into morning and evening. */
function Grid({ dayCount }: { dayCount: number }) {
  const width = MONTH_WIDTH / dayCount
  const days = Array.from({ length: dayCount }, (_, at) => at)
  const levels = Array.from({ length: LEVELS - 1 }, (_, at) => TOP + ((at + 1) * HEIGHT) / LEVELS)
  return (
    <>
      <path
        className={styles.faintLine}
        d={[
          ...days.map((at) => `M${(at + 0.5) * width} 0V${ROW}M${(at + 0.5) * width} ${TOP}V${BOTTOM}`),
          ...levels.map((y) => `M0 ${y}H${MONTH_WIDTH}`),
        ].join('')}
      />
      <path
        className={styles.line}
        d={[
          linesBetweenRows(MONTH_WIDTH),
          // The axis has the line before the first day.
          ...days.map((at) => `M${(at + 1) * width} 0V${BOTTOM}`),
        ].join('')}
      />
      {days.map((at) => (
        <g key={at}>
          <text x={(at + 0.25) * width} y={ROW / 2}>
            早
          </text>
          <text x={(at + 0.75) * width} y={ROW / 2}>
            晚
          </text>
          <text x={(at + 0.5) * width} y="235">
            {at + 1}
          </text>
        </g>
      ))}
    </>
  )
}

function Peaks({ days, heightOf }: HeightOf & { days: readonly (PefDailyPeak | undefined)[] }) {
  const width = MONTH_WIDTH / days.length
  const halfDays = days.flatMap((day) => [day?.morningMax ?? 0, day?.eveningMax ?? 0])
  const points = halfDays.map((pef, at) => ({ pef, x: (at / 2 + 0.25) * width, y: heightOf(pef) }))
  // Where a morning or an evening wasn't measured, the line breaks off.
  const line = points
    .map(({ pef, x, y }, at) => (pef ? `${points[at - 1]?.pef ? 'L' : 'M'}${x} ${y}` : ''))
    .join('')
  const valueHeights = placeValues(points)
  return (
    <>
      {days.map(
        (day, at) =>
          day?.isDrug && (
            <circle key={at} className={styles.medication} cx={(at + 0.5) * width} cy={1.5 * ROW} r="6" />
          ),
      )}
      <path className={styles.peaks} d={line} />
      {points.map(
        ({ pef, x, y }, at) =>
          pef > 0 && (
            <g key={at}>
              <circle className={styles.peak} cx={x} cy={y} r="4" />
              <text
                className={styles.value}
                x={Math.min(Math.max(x, VALUE_MARGIN), MONTH_WIDTH - VALUE_MARGIN)}
                y={valueHeights[at]}
              >
                {pef.toFixed(1)}
              </text>
            </g>
          ),
      )}
    </>
  )
}

/**
 * Where the value of each point stands: above it, or below where the line rises from it. One that would leave the chart or
 * run into the value before gives way.
 */
export function placeValues(points: readonly { pef: number; y: number }[]): number[] {
  let before = Number.NaN
  return points.map(({ pef, y }, at) => {
    const [above, below] = [y - 11, y + 12]
    const rises = (points[at + 1]?.pef ?? 0) > pef
    const free = (height: number) => height > TOP + 4 && !(Math.abs(height - before) < 12)
    const places = [...(rises ? [below, above] : [above, below]), below + 12]
    before = pef ? (places.find(free) ?? below) : Number.NaN
    return before
  })
}
