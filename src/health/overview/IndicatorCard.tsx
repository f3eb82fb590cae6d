import { Activity, Gauge, type LucideIcon, Wind } from 'lucide-react'
import { LineChart } from '../../ui/chart'
import { SegmentedSelector } from '../../ui/controls/SegmentedSelector'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { ReportCard } from '../report/ReportCards'
import { type IndicatorsModel, ranges } from './ContactDataModel'
import { formatMonthDay, indicatorChart } from './figures'
import styles from './IndicatorCard.module.css'
import { ComparedValues, NotedChart, PartTitle } from './parts'
import type { TrendIndicator } from './records'

const icons = [Gauge, Wind, Activity]

/** Up to three indicators over the time that the user chooses. */
export function IndicatorCard({ model }: { model: IndicatorsModel }) {
  const { record: indicators = [], range } = useModel(model)
  return (
    <ReportCard>
      <SegmentedSelector
        items={ranges.map(({ name }) => name)}
        index={range}
        onChange={(at) => model.chooseRange(at)}
        label="时间范围"
        soft
      />
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() =>
          indicators.length ? (
            indicators
              .slice(0, 3)
              .map((indicator, at) => (
                <Indicator key={at} indicator={indicator} icon={icons[at]!} range={ranges[range]!.name} />
              ))
          ) : (
            <EmptyView />
          )
        }
      </ViewStateBody>
    </ReportCard>
  )
}

interface IndicatorProps {
  indicator: TrendIndicator
  icon: LucideIcon
  range: string
}

function Indicator({ indicator, icon, range }: IndicatorProps) {
  const { unit = '' } = indicator
  const chart = indicatorChart(indicator)
  return (
    <section className={styles.indicator}>
      <PartTitle icon={icon}>{indicator.title_indicator}</PartTitle>
      <ComparedValues
        unit={unit}
        label={range}
        current={{ name: indicator.title_latest, value: Math.trunc(indicator.value_latest ?? 0) }}
        previous={{ name: indicator.title_average, value: Math.trunc(indicator.value_average ?? 0) }}
      />
      {chart && (
        <NotedChart note={`单位${unit}`}>
          <LineChart
            {...chart}
            label={indicator.title_indicator ?? ''}
            timeText={formatMonthDay}
            valueText={(value) => String(Math.trunc(value))}
          />
        </NotedChart>
      )}
    </section>
  )
}
