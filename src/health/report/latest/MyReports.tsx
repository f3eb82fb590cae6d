import type { ReactNode } from 'react'
import { PageFrame } from '../../../navigation/PageFrame'
import { lookupText } from '../../../platform/texts'
import { patients } from '../../../session/patients'
import { isLoggedIn } from '../../../session/session'
import { breakable } from '../../../ui/breakable'
import { LoadingView, NetworkErrorView, NobodyView } from '../../../ui/states/StateViews'
import { useModel } from '../../../ui/useModel'
import { ensureOrAddPatient } from '../../../user/persons'
import { BreathReportView } from '../BreathReportView'
import { CoughReportModel } from '../CoughReportModel'
import { CoughReportView } from '../CoughReportView'
import { InhalerAssessmentReportModel } from '../inhaler/InhalerAssessmentReportModel'
import { InhalerAssessmentReportView } from '../inhaler/InhalerAssessmentReportView'
import { InhalerTrainingResultModel } from '../inhaler/InhalerTrainingResultModel'
import { InhalerTrainingResultView } from '../inhaler/InhalerTrainingResultView'
import { TestReportModel } from '../TestReportModel'
import { TestReportView } from '../TestReportView'
import styles from './MyReports.module.css'
import type { MyReportsModel, ReportKey } from './MyReportsModel'

const tabs: readonly (readonly [ReportKey, ReactNode])[] = [
  ['test', lookupText('breathTest')],
  ['medication', breakable('吸入给药评估', /(?=评估)/)],
  ['cough', breakable('咳嗽峰流速', /(?=峰流速)/)],
  ['medicationtrain', breakable('吸入给药训练', /(?=训练)/)],
  ['train', lookupText('trainReport')],
]

export function MyReports({ model, onBack }: { model: MyReportsModel; onBack?: () => void }) {
  useModel(model)
  return (
    <PageFrame title={lookupText('myreport')} onBack={onBack}>
      <div className={styles.reports}>
        {patients.current ? <Reports model={model} /> : <NobodyMeasured model={model} />}
      </div>
    </PageFrame>
  )
}

function Reports({ model }: { model: MyReportsModel }) {
  return (
    <>
      <nav className={styles.tabs}>
        {tabs.map(([key, label]) => (
          <button
            key={key}
            type="button"
            aria-current={key === model.selectedKey || undefined}
            onClick={() => model.selectTab(key)}
          >
            {label}
          </button>
        ))}
      </nav>
      <Report model={model} />
    </>
  )
}

function Report({ model: { report } }: { model: MyReportsModel }) {
  if (report instanceof TestReportModel) return <TestReportView model={report} />
  if (report instanceof CoughReportModel) return <CoughReportView model={report} />
  if (report instanceof InhalerAssessmentReportModel) return <InhalerAssessmentReportView model={report} />
  if (report instanceof InhalerTrainingResultModel) return <InhalerTrainingResultView model={report} />
  return <BreathReportView model={report} />
}

function NobodyMeasured({ model }: { model: MyReportsModel }) {
  const { isLoaded, failure } = patients
  if (failure) return <NetworkErrorView onRetry={() => model.load()} />
  if (isLoggedIn() && !isLoaded) return <LoadingView />
  return <NobodyView onAdd={() => ensureOrAddPatient()} />
}
