/*
 * Lays out the report page: two tabs in the title, a button for the month, and below them either
 * the peak flow chart or the calendar of medication and symptoms. The model holds the mode and
 * both lists; taps go to it, and the page reads the outcome through `useModel`. Only the list of
 * the chosen tab decides whether content, waiting or an error is shown.
 */
import { CalendarDays } from 'lucide-react'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { ViewStateBody } from '../../../ui/states/ViewStateBody'
import { useModel } from '../../../ui/useModel'
import { MedicationSymptomCalendar } from './MedicationSymptomCalendar'
import { PefChartBlock } from './PefChartBlock'
import { type PefDiaryReportMode, PefDiaryReportModel } from './PefDiaryReportModel'
import styles from './PefDiaryReportPage.module.css'

/**
 * The tabs stand in the order of these keys. As a Record over the mode type, it won't compile if a
 * mode lacks its title.
 */
const modes: Record<PefDiaryReportMode, string> = { PEF: 'PEF', DRUG: '用药及症状' }

function PefDiaryReportPage({ model }: { model: PefDiaryReportModel }) {
  const { mode, year, month, peaks, symptomDays, expectedPef } = useModel(model)
  // The content below reads this list's `record!`, so it relies on ViewStateBody calling its child
  // only when the record is there. The body is keyed by mode, so switching tabs mounts a new one
  // instead of giving the old one another model.
  const list = mode === 'PEF' ? peaks : symptomDays
  return (
    <PageFrame
      name="哮喘日记"
      title={
        <span className={styles.modes} role="tablist">
          {Object.entries(modes).map(([key, title]) => (
            <button
              key={key}
              type="button"
              role="tab"
              aria-selected={key === mode}
              onClick={() => model.choose(key as PefDiaryReportMode)}
            >
              {title}
            </button>
          ))}
        </span>
      }
      actions={
        <button type="button" onClick={() => model.chooseMonth()}>
          <span className={styles.month}>
            <CalendarDays size={20} aria-hidden />
            {month}月
          </span>
        </button>
      }
      onBack={() => model.back()}
    >
      <ViewStateBody key={mode} model={list} onRetry={() => model.retry()}>
        {() => (
          <div className={styles.report}>
            {mode === 'PEF' ? (
              <PefChartBlock year={year} month={month} peaks={peaks.record!} expectedPef={expectedPef} />
            ) : (
              <MedicationSymptomCalendar days={symptomDays.record!} />
            )}
            <p>此报告由Ombrix官方提供，您可在复诊时展示给医生</p>
          </div>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(PefDiaryReportModel, PefDiaryReportPage)
