import { UserRound, UserRoundPlus } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import type { PatientProfile } from '../../session/PatientProfile'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { LabeledInputField } from '../../ui/controls/LabeledInputField'
import { LoadingView, NetworkErrorView } from '../../ui/states/StateViews'
import { useModel } from '../../ui/useModel'
import styles from './booking.module.css'
import { ConsultationRequestModel } from './ConsultationRequestModel'

interface Props {
  model: ConsultationRequestModel
}

function ConsultationRequestPage({ model }: Props) {
  useModel(model)
  const form = useRef<HTMLDivElement>(null)
  useEffect(
    () => model.missing.subscribe((block) => form.current!.scrollIntoView({ behavior: 'smooth', block })),
    [model],
  )
  return (
    <PageFrame
      title="选择就诊人"
      onBack={() => model.back()}
      footer={<AppButton onClick={() => model.next()}>下一步</AppButton>}
    >
      <div ref={form} className={styles.page}>
        <Persons model={model} />
        <section className={styles.card}>
          <h2>是否就该疾病到医院问诊过？</h2>
          <div className={styles.choices}>
            <ChoiceButton chosen={model.visitedBefore} onClick={() => model.answer(true)}>
              是
            </ChoiceButton>
            <ChoiceButton chosen={!model.visitedBefore} onClick={() => model.answer(false)}>
              否
            </ChoiceButton>
          </div>
        </section>
        <section className={styles.card}>
          <h2>疾病名称</h2>
          <LabeledInputField
            hint="请输入疾病名称"
            autoComplete="off"
            value={model.disease}
            onChange={(disease) => model.nameDisease(disease)}
          />
        </section>
        <Consent model={model} />
      </div>
    </PageFrame>
  )
}

function Persons({ model }: Props) {
  const { persons, canAdd, viewState } = model
  if (!persons.length && !canAdd) {
    return viewState === 'busy' ? <LoadingView /> : <NetworkErrorView onRetry={() => model.load()} />
  }
  return (
    <div className={styles.persons}>
      {persons.map((person) => (
        <PatientTile
          key={person.id}
          person={person}
          chosen={person.id === model.patientId}
          onChoose={() => model.choose(person.id)}
        />
      ))}
      {canAdd && (
        <button type="button" className={styles.addPerson} onClick={() => model.add()}>
          <UserRoundPlus size={36} strokeWidth={1.5} aria-hidden />
          添加
        </button>
      )}
    </div>
  )
}

interface PatientTileProps {
  person: PatientProfile
  chosen: boolean
  onChoose: () => void
}

function PatientTile({ person: { name, age, sex }, chosen, onChoose }: PatientTileProps) {
  const isMale = sex === 1
  return (
    <button type="button" className={styles.person} aria-pressed={chosen} onClick={onChoose}>
      <span className={styles.portrait} data-tone={isMale ? 'blue' : 'orange'}>
        <UserRound size={24} aria-hidden />
      </span>
      <strong>{name}</strong>
      <span>
        {age !== undefined && `${age}岁 `}
        {isMale ? '男' : '女'}
      </span>
    </button>
  )
}

function Consent({ model }: Props) {
  return (
    <div className={styles.consent}>
      <ImageCheckBox checked={model.agreed} onChange={(agreed) => model.agree(agreed)}>
        开始问诊前请阅读并同意
      </ImageCheckBox>
      <button type="button" onClick={() => model.readConsent()}>
        《知情同意书》
      </button>
    </div>
  )
}

export default pageModule(ConsultationRequestModel, ConsultationRequestPage)
