import { ChevronRight, CirclePlus } from 'lucide-react'
import { openPage } from '../../../navigation/navigator'
import { pageModule } from '../../../navigation/Page'
import { PageFrame } from '../../../navigation/PageFrame'
import { currentPatient } from '../../../session/patients'
import { BorderedButton } from '../../../ui/controls/buttons'
import { phrases } from '../../../ui/phrases'
import { ViewStateBody } from '../../../ui/states/ViewStateBody'
import { useModel } from '../../../ui/useModel'
import { DayTitle } from '../DayTitle'
import { MedicationCard } from '../medication/MedicationCard'
import { ZoneHeader } from '../medication/ZoneHeader'
import { zones } from '../medication/zones'
import { PatientBanner } from '../PatientBanner'
import { PrescriptionPhotoGridPage } from '../pages'
import { ActionPlanModel } from './ActionPlanModel'
import styles from './ActionPlanPage.module.css'
import type { ActionPlan } from './actionPlanRecords'
import { callEmergencyContact } from './callEmergencyContact'
import { openReliefFlowSheet } from './openReliefFlowSheet'
import { PrescriptionPhotoCell } from './PrescriptionPhotoCell'

function ActionPlanPage({ model }: { model: ActionPlanModel }) {
  const { plan } = useModel(model)
  useModel(plan)
  return (
    <PageFrame
      title={<DayTitle day={plan.day} title="行动计划" />}
      bar="blue"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.openHelp()}>
          <span className={styles.help}>
            如何制定
            <wbr />
            行动计划？
          </span>
        </button>
      }
      footer={plan.viewState !== 'empty' && <CallButton isEarly={!plan.record} />}
    >
      <PatientBanner />
      <div className={styles.page}>
        <AddActionPlanCard onClick={() => model.addPhoto()} />
        <PlanPhotosSection model={model} />
        <ViewStateBody model={plan} onRetry={() => model.load()} empty={<EmptyPlanZones />}>
          {() => plan.record && <PlanZones model={model} plan={plan.record} />}
        </ViewStateBody>
      </div>
    </PageFrame>
  )
}

function AddActionPlanCard({ onClick }: { onClick: () => void }) {
  return (
    <button type="button" className={styles.add} onClick={onClick}>
      <strong>
        <CirclePlus size={22} aria-hidden />
        添加行动计划
      </strong>
      <span>{phrases('医生处方拍照上传，生成用药方案')}</span>
    </button>
  )
}

/** The first prescription, and the way to all of them. */
function PlanPhotosSection({ model }: { model: ActionPlanModel }) {
  const { record: photos = [], viewState } = useModel(model.photos)
  if (viewState === 'error')
    return (
      <BorderedButton className={styles.wide} onClick={() => model.photos.load()}>
        处方照片加载失败，点击重试
      </BorderedButton>
    )
  if (photos.length === 0) return null
  return (
    <div className={styles.photos}>
      <PrescriptionPhotoCell photos={photos} at={0} />
      {photos.length > 1 && (
        <button
          type="button"
          className={styles.more}
          onClick={() => openPage(PrescriptionPhotoGridPage, { photos })}
        >
          更多
          <ChevronRight size={20} aria-hidden />
        </button>
      )}
    </div>
  )
}

const EmptyPlanZones = () => zones.map((info) => <ZoneHeader key={info.zone} info={info} />)

function PlanZones({ model, plan }: { model: ActionPlanModel; plan: ActionPlan }) {
  const { doses } = model
  const { foreboding_medications: relief } = plan.drup_plan
  return (
    <>
      {zones.map((info) => (
        <section key={info.zone} className={styles.zone} aria-label={info.title}>
          <ZoneHeader info={info} />
          {plan.drup_plan[info.medications].map((medication, at) => (
            <MedicationCard key={at} zone={info.zone} medication={medication} doses={doses} />
          ))}
          {info.zone === 2 && (
            <button type="button" className={styles.relief} onClick={() => openReliefFlowSheet(relief)}>
              {phrases('如症状加重请点击开始此流程')}
            </button>
          )}
        </section>
      ))}
      <BorderedButton className={styles.wide} onClick={() => doses.editEmergencyContact()}>
        编辑紧急联系人
      </BorderedButton>
    </>
  )
}

/** A call needs no back end, and an attack doesn't wait for one: it's there before the plan, and stays where it is. */
const CallButton = ({ isEarly }: { isEarly: boolean }) => (
  <button type="button" className={styles.call} data-early={isEarly} onClick={callEmergencyContact}>
    点击拨打急救电话
    <strong>{currentPatient()?.emergency_contact}</strong>
  </button>
)

export default pageModule(ActionPlanModel, ActionPlanPage)
