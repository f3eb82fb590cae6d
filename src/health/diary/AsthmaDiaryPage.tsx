import {
  BookOpenText,
  ChevronDown,
  ClipboardCheck,
  ClipboardList,
  type LucideIcon,
  TrendingUp,
} from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { localDate, partsOfDate } from '../../platform/dates'
import { patients } from '../../session/patients'
import cards from '../../ui/card.module.css'
import { Calendar } from '../../ui/controls/Calendar'
import { NetworkErrorView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import { AsthmaDiaryModel, FIRST_DAY } from './AsthmaDiaryModel'
import styles from './AsthmaDiaryPage.module.css'
import { DayTitle } from './DayTitle'
import { DiaryCard } from './DiaryCard'
import { DoctorCard, FollowUpCard, LessonsCard } from './InformationCards'
import { LoadState } from './LoadState'
import { MedicationTimes } from './medication/MedicationTimes'
import { PlanMedications } from './medication/PlanMedications'
import { PatientBanner } from './PatientBanner'
import { PefCard } from './PefCard'
import { MedicationGuidePage, PefDiaryReportPage } from './pages'
import { SymptomsCard } from './SymptomsCard'

interface ModelProps {
  model: AsthmaDiaryModel
}

function AsthmaDiaryPage({ model }: ModelProps) {
  const { patientId, selectedDay } = useModel(model)
  return (
    <PageFrame title={<DayTitle day={selectedDay} title="哮喘日记" />} onBack={() => model.back()} bar="blue">
      {patientId ? (
        <>
          <PatientBanner />
          <Entries model={model} />
          <div className={cards.page}>
            <Days model={model} />
            <PefCard model={model} />
            <DosesCard model={model} />
            <SymptomsCard model={model} />
            <DoctorCard model={model} />
            <FollowUpCard model={model} />
            <LessonsCard model={model} />
          </div>
        </>
      ) : (
        <NetworkErrorView onRetry={() => patients.load()} />
      )}
    </PageFrame>
  )
}

function Entries({ model }: ModelProps) {
  return (
    <nav className={styles.entries}>
      <Entry
        title="用药指导"
        Icon={BookOpenText}
        tone="green"
        onClick={() => openPage(MedicationGuidePage)}
      />
      <Entry title="行动计划" Icon={ClipboardList} tone="blue" onClick={() => model.openActionPlan()} />
      <Entry
        title="控制评估"
        Icon={ClipboardCheck}
        tone="orange"
        isWaiting={!!model.followUp.record?.count}
        onClick={model.openScales}
      />
      <Entry title="趋势" Icon={TrendingUp} tone="violet" onClick={() => openPage(PefDiaryReportPage)} />
    </nav>
  )
}

interface EntryProps {
  title: string
  Icon: LucideIcon
  tone: string
  /** Something in it waits for the patient. */
  isWaiting?: boolean
  onClick: () => void
}

function Entry({ title, Icon, tone, isWaiting, onClick }: EntryProps) {
  return (
    <button type="button" aria-label={isWaiting ? `${title}，有问卷需要完成` : undefined} onClick={onClick}>
      <span className={styles.icon} data-tone={tone}>
        <Icon aria-hidden />
        {isWaiting && <i />}
      </span>
      {title}
    </button>
  )
}

function Days({ model }: ModelProps) {
  const { format, focusedDay, selectedDay, chooseDay, focus, setFormat } = model
  const [year, month] = partsOfDate(focusedDay)
  return (
    <Calendar
      format={format}
      focusedDay={focusedDay}
      selectedDay={selectedDay}
      firstWeekday={0}
      earliest={FIRST_DAY}
      latest={localDate()}
      header={
        <header className={styles.month}>
          <button type="button" aria-label={`${year}年${month}月，选择日期`} onClick={() => model.pickDay()}>
            {year}.{month}
            <ChevronDown size={20} aria-hidden />
          </button>
          <button type="button" onClick={() => chooseDay(localDate())}>
            回到今天
          </button>
        </header>
      }
      note="每天坚持记录，数字化管理哮喘"
      onFocus={focus}
      onSelect={chooseDay}
      onFormat={setFormat}
    />
  )
}

/** The medicines of the action plan, or when any were taken where there is none. */
function DosesCard({ model }: ModelProps) {
  const { plan, medicationTimes, doses, addMedicationTime, load } = model
  const times = medicationTimes.record
  return (
    <DiaryCard title="用药记录" recorded={times && times.length > 0}>
      {plan.record && <PlanMedications plan={plan.record} doses={doses} />}
      {plan.record === null && times && <MedicationTimes records={times} onAdd={addMedicationTime} />}
      <LoadState parts={[plan, medicationTimes]} onRetry={load} />
    </DiaryCard>
  )
}

export default pageModule(AsthmaDiaryModel, AsthmaDiaryPage)
