import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { homeState } from '../../session/HomeViewModel'
import { currentPatient } from '../../session/patients'
import { AppButton } from '../../ui/controls/buttons'
import { StarRating } from '../../ui/controls/StarRating'
import { phrases } from '../../ui/phrases'
import { NetworkErrorView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import type { TrainingDirection } from '../pages'
import mountains from './mountains.svg'
import { BreathingPerson } from './pictures'
import { SkillTrainingModel } from './SkillTrainingModel'
import styles from './SkillTrainingPage.module.css'

const skillNames: Record<TrainingDirection, string> = { 3: '吸气功法', 4: '呼气功法' }

function SkillTrainingPage({ model }: { model: SkillTrainingModel }) {
  useModel(model)
  return (
    <PageFrame
      title={currentPatient()?.name ?? '添加联系人'}
      bar="band"
      background={`url("${mountains}") bottom / cover`}
      onBack={() => model.back()}
    >
      <div className={styles.page}>
        <BreathingPerson inhaling={model.direction === 3} className={styles.person} />
        <AppButton shadow disabled={model.isMissing} onClick={() => model.startTraining()}>
          开始训练
        </AppButton>
        <div className={styles.skills}>
          <SkillButton model={model} direction={3} />
          <SkillButton model={model} direction={4} />
        </div>
        <section className={styles.card} aria-label={skillNames[model.direction]}>
          <Plan model={model} />
        </section>
        <SkillFigures />
        <p className={styles.tip}>{phrases('训练满14天后可以升到下一等级。')}</p>
      </div>
    </PageFrame>
  )
}

function SkillButton({ model, direction }: { model: SkillTrainingModel; direction: TrainingDirection }) {
  return (
    <button
      type="button"
      aria-pressed={model.direction === direction}
      onClick={() => model.choose(direction)}
    >
      {skillNames[direction]}
    </button>
  )
}

function Plan({ model }: { model: SkillTrainingModel }) {
  const { skill, direction } = model
  if (model.hasFailed) return <NetworkErrorView error={model.viewStateError} onRetry={() => model.load()} />
  if (model.isMissing) return <p className={styles.missing}>暂无{skillNames[direction]}</p>
  const plan = skill?.cfgskill
  const { finished_days: done = 0 } = skill ?? {}
  const { total_days: total = 0 } = plan ?? {}
  return (
    <dl className={styles.rows}>
      <Row label="训练类型">{plan && (plan.title ?? '没有传内容')}</Row>
      <Row label="当前难度">
        <StarRating count={4} value={plan ? (plan.difficulty_level ?? 1) : 0} size={20} />
      </Row>
      <Row label="训练次数">{plan ? model.training.breathCount : 0}</Row>
      <Row label="累计训练天数">
        {done}/{total}
      </Row>
    </dl>
  )
}

/** What the person measured has gained by training. */
function SkillFigures() {
  const { fighting_value, in_skill_value, out_skill_value, power_value, strength_value, resilience_value } =
    homeState.skillRecord ?? {}
  const force =
    in_skill_value === undefined || out_skill_value === undefined
      ? undefined
      : in_skill_value + out_skill_value
  return (
    <dl className={styles.figures}>
      <Row label="我的功力">{fighting_value ?? '--'}</Row>
      <Row label="力量">{force ?? '--'}</Row>
      <Row label="体力">{strength_value ?? '--'}</Row>
      <Row label="爆发力">{power_value ?? '--'}</Row>
      <Row label="恢复力">{resilience_value ?? '--'}</Row>
    </dl>
  )
}

function Row({ label, children }: { label: string; children: ReactNode }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{children}</dd>
    </div>
  )
}

export default pageModule(SkillTrainingModel, SkillTrainingPage)
