import type { ReactNode } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { ProgressRing } from '../../ui/controls/ProgressRing'
import { StarRating } from '../../ui/controls/StarRating'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { type BreathingPrescription, breathsDone, RehabManagementModel } from './RehabManagementModel'
import styles from './RehabManagementPage.module.css'

function RehabManagementPage({ model }: { model: RehabManagementModel }) {
  const { prescription } = useModel(model)
  const button = prescription && <AppButton onClick={() => model.train()}>去训练</AppButton>
  return (
    <PageFrame title="康复管理" onBack={() => model.back()} footer={button}>
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => prescription && <Prescription prescription={prescription} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function Prescription({ prescription }: { prescription: BreathingPrescription }) {
  const { title, contacts, start_date, end_date, train_model, train_type } = prescription
  const { name, sex, age, height, weight } = contacts ?? {}
  const facts = [age, height && `${height}cm`, weight && `${weight}kg`].filter(Boolean)
  return (
    <>
      {title && <h2 className={styles.title}>{title}</h2>}
      <section className={styles.card}>
        <p className={styles.person}>
          <strong>{name}</strong>
          {name && <span>{[sex === 1 ? '男' : '女', ...facts].join('/')}</span>}
        </p>
        <p className={styles.period}>
          康复方案时效 <span>{start_date}</span> 至 <span>{end_date}</span>
        </p>
      </section>
      <section className={styles.card}>
        <dl className={styles.rows}>
          <Row name="训练类型">{train_model === 3 ? '吸气训练' : '呼气训练'}</Row>
          {train_type === 1 ? (
            <Row name="选择难度" plain>
              <StarRating value={prescription.difficultyLevel ?? 0} size={24} />
            </Row>
          ) : (
            <Row name="训练阻抗">{prescription.target_load ?? '--'}cmH2O</Row>
          )}
          <Row name="每日组数">{prescription.batch_daily}组</Row>
          <Row name="每组次数">{prescription.breathe_count ?? '--'}次</Row>
        </dl>
      </section>
      <Progress prescription={prescription} />
    </>
  )
}

function Row({ name, plain, children }: { name: string; plain?: boolean; children: ReactNode }) {
  return (
    <div>
      <dt>{name}</dt>
      <dd data-plain={plain}>{children}</dd>
    </div>
  )
}

function Progress({ prescription }: { prescription: BreathingPrescription }) {
  const done = breathsDone(prescription)
  const { daily_complete_times: times, daily_remaining_times: remaining } = prescription
  return (
    <section className={styles.card}>
      <h3 className={styles.heading}>康复方案完成情况</h3>
      <ProgressRing percent={100 * (done ?? 0)} className={styles.ring}>
        {done === undefined ? '0%' : `${(100 * done).toFixed(1)}%`}
      </ProgressRing>
      <p className={styles.today}>
        今日已完成{times}次，<strong>还需完成{remaining}次</strong>
      </p>
    </section>
  )
}

export default pageModule(RehabManagementModel, RehabManagementPage)
