import { ChevronRight } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { patients } from '../../session/patients'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { PatientReportHistoryModel } from './PatientReportHistoryModel'
import styles from './PatientReportHistoryPage.module.css'

function PatientReportHistoryPage({ model }: { model: PatientReportHistoryModel }) {
  return (
    <PageFrame title={lookupText('historyjilu')} onBack={() => model.back()}>
      <ViewStateBody model={model} onRetry={model.load}>
        {() =>
          patients.list.length ? (
            patients.list.map((patient) => (
              <section key={patient.id} className={styles.person}>
                <h2>{patient.name}</h2>
                <ReportCountTile
                  title={lookupText('testreport')}
                  value={`${patient.test_count ?? 0}份`}
                  onClick={() => model.openReports('tests', patient)}
                />
                <ReportCountTile
                  title={lookupText('trainReport')}
                  value={`${patient.skill_count ?? 0}${lookupText('fen')}`}
                  onClick={() => model.openReports('trainings', patient)}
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
