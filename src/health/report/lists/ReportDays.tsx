import { ChevronRight } from 'lucide-react'
import { PagedList } from '../../../ui/lists/PagedList'
import { EmptyView, StateButton } from '../../../ui/states/StateViews'
import styles from './ReportDays.module.css'
import type { ReportListModel } from './ReportListModel'
import type { Report, ReportDay } from './reportKinds'

/** What the list of all days shows of one. */
const SHOWN_OF_A_DAY = 5

export function ReportDays({ model }: { model: ReportListModel }) {
  const { empty } = model.definition
  return (
    <PagedList
      model={model}
      className={styles.days}
      empty={
        // That a single day is empty doesn't mean that there is nothing.
        model.isOfOneDay ? undefined : (
          <EmptyView
            message={empty.message}
            button={<StateButton onClick={() => model.begin()}>{empty.button}</StateButton>}
          />
        )
      }
    >
      {(day) => <ReportDaySection key={day.day} model={model} day={day} />}
    </PagedList>
  )
}

function ReportDaySection({ model, day }: { model: ReportListModel; day: ReportDay }) {
  const { count, reports } = day
  return (
    <li>
      <h2 className={styles.header}>
        {day.day}
        <small>共{count}份报告</small>
      </h2>
      <div className={styles.cards}>
        {reports.map((report, at) => (
          <ListedReport
            key={at}
            report={report}
            valueHeading={model.definition.valueHeading}
            onClick={() => model.openReport(report)}
          />
        ))}
        {!model.isOfOneDay && count > SHOWN_OF_A_DAY && (
          <button type="button" className={styles.more} onClick={() => model.openDay(day)}>
            查看更多报告
            <ChevronRight />
          </button>
        )}
      </div>
    </li>
  )
}

interface ListedReportProps {
  report: Report
  valueHeading: string
  onClick: () => void
}

function ListedReport({ report, valueHeading, onClick }: ListedReportProps) {
  const { hasAlarm, indicators, time } = report
  const grade = report.grade?.toUpperCase()
  return (
    <button type="button" className={styles.card} data-alarm={hasAlarm} onClick={onClick}>
      {hasAlarm && <span className={styles.badge}>预警</span>}
      <span className={styles.title}>所有指标</span>
      <span className={styles.figures}>
        <span className={styles.headings}>
          <span>参考</span>
          {valueHeading}
        </span>
        {indicators.map(({ label, value }) => (
          <span key={label} className={styles.figure}>
            <span>{label}</span>
            <b>{value}</b>
          </span>
        ))}
      </span>
      <span className={styles.footer}>
        {time}
        {grade && (
          <span className={styles.grade} data-poor={grade === 'D' || grade === 'F'}>
            <b>{grade}</b>级
          </span>
        )}
      </span>
    </button>
  )
}
