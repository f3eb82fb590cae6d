import { ChevronRight } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { PatientReportHistoryModel } from './PatientReportHistoryModel'
import styles from './PatientReportHistoryPage.module.css'

function PatientReportHistoryPage({ model }: { model: PatientReportHistoryModel }) {
  return (
    <PageFrame title={lookupText('historyjilu')} onBack={() => model.back()}>
      <ViewStateBody model={model} onRetry={model.load}>
        {() =>
          model.entries.length ? (
            model.entries.map((entry) => (
              <section key={entry.id} className={styles.person}>
                <h2>{entry.name}</h2>
                <ReportCountTile
                  title={lookupText('testreport')}
                  value={`${entry.test_count}份`}
                  onClick={() => model.openReports('tests', entry.person)}
                />
                <ReportCountTile
                  title={lookupText('trainReport')}
                  value={`${entry.skill_count}${lookupText('fen')}`}
                  onClick={() => model.openReports('trainings', entry.person)}
                />
              </section>
            ))
          ) : (
            <EmptyView message={lookupText('nobaogao')} onRefresh={model.load} />
          )
        }
      </ViewStateBody>
    </PageFrame>
  )
}

function ReportCountTile({ title, value, onClick }: { title: string; value: string; onClick: () => void }) {
  return (
    <button type="button" className={styles.tile} onClick={onClick}>
      <strong>{title}</strong>
      <span>{value}</span>
      <ChevronRight />
    </button>
  )
}

export default pageModule(PatientReportHistoryModel, PatientReportHistoryPage)
