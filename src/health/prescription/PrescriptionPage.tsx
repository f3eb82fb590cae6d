import { CirclePlay } from 'lucide-react'
import { toNumber } from '../../api/read'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { currentPatient } from '../../session/patients'
import { userCenter } from '../../session/UserCenterModel'
import { breakable } from '../../ui/breakable'
import { Avatar } from '../../ui/controls/Avatar'
import { LoadingSpinner } from '../../ui/controls/LoadingSpinner'
import { ProgressBar } from '../../ui/controls/ProgressBar'
import { ProgressRing } from '../../ui/controls/ProgressRing'
import { phrases } from '../../ui/phrases'
import { EmptyView, StateView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { percentText } from '../../ui/texts/percentText'
import { useModel } from '../../ui/useModel'
import { patientFacts } from '../patientFacts'
import type { PrescribedDay } from './PrescribedDay'
import type { PrescribedTask } from './PrescribedTask'
import { PrescriptionModel } from './PrescriptionModel'
import styles from './PrescriptionPage.module.css'

function PrescriptionPage({ model }: { model: PrescriptionModel }) {
  const { plan, args } = useModel(model)
  const { viewState, record, emptyText } = useModel(plan)
  const refresh = () => model.refreshPrescription()
  return (
    <PageFrame title={lookupText('soprtsPrescribe')} bar="blue" onBack={() => model.back()}>
      {viewState === 'busy' ? (
        <StateView image={<LoadingSpinner />} message="加载中…" />
      ) : (
        <ViewStateBody
          model={plan}
          onRetry={refresh}
          empty={<EmptyView message={emptyText} onRefresh={refresh} />}
        >
          {() =>
            record && (
              <>
                <Patient />
                <div className={styles.cards}>
                  <Week plan={record} />
                  {args.kind === 'tasks' && <Tasks plan={record} model={model} />}
                </div>
              </>
            )
          }
        </ViewStateBody>
      )}
    </PageFrame>
  )
}

function Patient() {
  const { currentUser } = useModel(userCenter)
  const patient = currentPatient()
  return (
    <header className={styles.patient}>
      <Avatar picture={currentUser?.avatar} size="48px" />
      <div>
        <h2>{patient?.name}</h2>
        <p>{patientFacts(patient).join(' /')}</p>
      </div>
    </header>
  )
}

/** The rows belong to the breathing trainings; without any their room stays empty. */
function Week({ plan: { week, breathing } }: { plan: PrescribedDay }) {
  return (
    <section className={styles.card}>
      <h2>{lookupText('weeksports')}</h2>
      <ul className={styles.week} data-unused={breathing.length === 0}>
        {week.map(({ item, num, unit, percentage }, at) => (
          <li key={at}>
            <span>{item}</span>
            <span>
              {num}
              {unit}
            </span>
            <ProgressBar percent={percentage} name={item} />
            <span>{percentText(percentage)}</span>
          </li>
        ))}
      </ul>
    </section>
  )
}

function Tasks({
  plan: { breathing, others, today },
  model,
}: {
  plan: PrescribedDay
  model: PrescriptionModel
}) {
  const { breathingExpanded } = model
  const cards = (tasks: readonly PrescribedTask[], all: boolean) =>
    tasks.map((task, at) => {
      const progress = today[task.kind]
      if (progress === 100) return <DoneTask key={at} name={task.name} />
      if (at > 0 && !all) return null
      const percent = toNumber(progress)
      return <Task key={at} task={task} percent={percent} isFirst={at === 0} onGo={() => model.go(task)} />
    })
  return (
    <>
      {breathing.length > 0 && (
        <section className={styles.card}>
          <h2>{lookupText('breathTrain')}</h2>
          {cards(breathing, breathingExpanded)}
          <button
            type="button"
            className={styles.toggle}
            aria-expanded={breathingExpanded}
            onClick={() => model.toggleBreathing()}
          >
            {breathingExpanded ? '点击收起' : '点击展开'}
          </button>
        </section>
      )}
      {others.length > 0 && (
        <section className={styles.card}>
          <h2>{lookupText('qitaxunlian')}</h2>
          {cards(others, true)}
        </section>
      )}
    </>
  )
}

function DoneTask({ name }: { name: string }) {
  return (
    <article className={styles.done}>
      <h3>{phrases(name)}</h3>
      <span role="img" aria-label="已完成">
        ✔️
      </span>
    </article>
  )
}

interface TaskProps {
  task: PrescribedTask
  /** How much of it is done today, if the back end says so. */
  percent?: number
  isFirst: boolean
  onGo: () => void
}

function Task({ task: { name, remark, parameters }, percent, isFirst, onGo }: TaskProps) {
  return (
    <article className={styles.task}>
      {isFirst && <p className={styles.badge}>{lookupText('recommend')}</p>}
      <div className={styles.text}>
        <h3>{phrases(name)}</h3>
        {remark ? (
          <p>备注: {remark}</p>
        ) : (
          parameters.map((line, at) => <p key={at}>{breakable(line, /(?<=:)/)}</p>)
        )}
      </div>
      <div className={styles.action}>
        {percent !== undefined && (
          <ProgressRing percent={percent} className={styles.ring}>
            {percentText(percent)}
          </ProgressRing>
        )}
        <button type="button" aria-label={`${lookupText('gofinish')} ${name}`} onClick={onGo}>
          <CirclePlay size={24} aria-hidden />
          {lookupText('gofinish')}
        </button>
      </div>
    </article>
  )
}

export default pageModule(PrescriptionModel, PrescriptionPage)
