/*
 * Shows the training history as swipeable ranges, each with its totals, a choice of indicator and
 * a line chart. The tab listens to the `TrendModel`, which holds the shown range and the chosen
 * indicator; each range listens only to its own `TrendRangeModel`, which holds the loaded record.
 * A new indicator therefore reaches the charts because the tab draws its ranges again and they
 * read `model.indicator` afresh.
 */
import { toNumber } from '../../api/read'
import { PageFrame } from '../../navigation/PageFrame'
import { tabModule } from '../../navigation/tabModule'
import { dateOf } from '../../platform/dates'
import { lookupText } from '../../platform/texts'
import { LineChart, risingAxis } from '../../ui/chart'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { TrendModel } from './TrendModel'
import { type ShownIndicator, type TrendRangeModel, trendIndicators } from './TrendRangeModel'
import styles from './TrendTab.module.css'
import { COUNTED_TRAININGS, timeAxis } from './trendFigures'

function TrendTab({ model }: { model: TrendModel }) {
  const { ranges, shown } = useModel(model)
  return (
    <PageFrame title={lookupText('datahistory')} ownScroll>
      <SwipeTabs
        titles={ranges.map(({ title }) => lookupText(title))}
        index={shown}
        onChange={model.selectRange}
      >
        {ranges.map((range) => (
          <TrendRange key={range.title} range={range} model={model} />
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

function TrendRange({ range, model }: { range: TrendRangeModel; model: TrendModel }) {
  // `record` can be absent while `viewState` tells why. The totals fall back with `??`, so a 0 in
  // a loaded record stays 0 and is not taken for a missing one.
  const { record, viewState } = useModel(range)
  // Where nobody is measured there is nothing to count; what hasn't come or has failed is no 0.
  const missing = viewState === 'empty' ? 0 : '--'
  return (
    <div className={styles.range}>
      <dl className={styles.totals}>
        <Total name={lookupText('allci')} value={record?.totalBreaths ?? missing} unit={lookupText('ci')} />
        <Total name={lookupText('allday')} value={record?.totalDays ?? missing} unit={lookupText('day')} />
      </dl>
      <div className={styles.indicators}>
        {trendIndicators.map((indicator) => (
          <ChoiceButton
            key={indicator.title}
            chosen={indicator === model.indicator}
            onClick={() => model.selectIndicator(indicator)}
          >
            {indicator.title}
          </ChoiceButton>
        ))}
      </div>
      <section className={styles.chart}>
        <ViewStateBody model={range} onRetry={() => range.load()} empty={<EmptyView />}>
          {() => <TrendChart range={range} indicator={model.indicator} />}
        </ViewStateBody>
      </section>
      <AppButton onClick={() => model.openCalendar()}>{lookupText('lookcalendar')}</AppButton>
    </div>
  )
}

function Total({ name, value, unit }: { name: string; value: number | string; unit: string }) {
  return (
    <div>
      <dt>{name}</dt>
      <dd>
        <strong>{value}</strong> {unit}
      </dd>
    </div>
  )
}

function TrendChart({ range: { record }, indicator }: { range: TrendRangeModel; indicator: ShownIndicator }) {
  // A loaded record can still have nothing to draw, as when the chosen figure is 0 in all its
  // rows. Returning here also keeps `timeAxis` from working on no rows, where its smallest and
  // largest place would be infinite.
  if (!record?.points.length) return <EmptyView />
  const { rows, points, expect } = record
  // Counted trainings have no expected value. Elsewhere a text that gives no number and a negative
  // one both become 0, and 0 means that no reference line is drawn. The value also goes into the y
  // axis, so that the axis takes account of the line and not of the points alone.
  const expected = indicator.trainModel === COUNTED_TRAININGS ? 0 : Math.max(0, toNumber(expect) ?? 0)
  return (
    <LineChart
      label={indicator.unit}
      points={points}
      x={timeAxis(rows)}
      timeText={(at) => dateOf(rows.find(({ week }) => week === at)?.start_time ?? '')}
      y={risingAxis([...points.map(({ y }) => y), expected])}
      reference={expected ? { at: expected, label: `预计值${indicator.unit}: ${expect}` } : undefined}
    />
  )
}

export default tabModule(TrendModel, TrendTab)
