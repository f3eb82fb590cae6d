import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { Calendar } from '../../ui/controls/Calendar'
import { useModel } from '../../ui/useModel'
import { MONDAY, ReportCalendarModel } from './ReportCalendarModel'
import styles from './ReportCalendarPage.module.css'

function ReportCalendarPage({ model }: { model: ReportCalendarModel }) {
  const { format, focusedDay, selectedDay, markedDays, viewState } = useModel(model)
  return (
    <PageFrame title="日历" onBack={() => model.back()}>
      <div className={styles.calendar}>
        <Calendar
          format={format}
          focusedDay={focusedDay}
          selectedDay={selectedDay}
          markedDays={markedDays}
          firstWeekday={MONDAY}
          earliest="2020-01-01"
          latest="2099-12-31"
          onFocus={model.show}
          onSelect={model.openDay}
          onFormat={model.setFormat}
        />
      </div>
      {viewState === 'error' && (
        <button type="button" className={styles.failure} onClick={model.loadMarkedDays}>
          加载失败，重试
        </button>
      )}
    </PageFrame>
  )
}

export default pageModule(ReportCalendarModel, ReportCalendarPage)
