import type { ComponentProps, ReactNode } from 'react'
import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { lookupText } from '../../ui/texts'
import { useModel } from '../../ui/useModel'
import { PersonalInfoModel, type PersonField } from './PersonalInfoModel'
import styles from './PersonalInfoPage.module.css'

function PersonalInfoPage({ model }: { model: PersonalInfoModel }) {
  const { viewState } = useModel(model)
  return (
    <PageFrame
      title={lookupText('jibenxinxi')}
      onBack={() => model.back()}
      background="var(--page-background)"
      footer={viewState === 'idle' && <SaveButton model={model} />}
    >
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => <PersonForm model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function SaveButton({ model }: { model: PersonalInfoModel }) {
  return (
    <AppButton className={styles.save} onClick={() => model.save()}>
      {lookupText('save')}
    </AppButton>
  )
}

function PersonForm({ model }: { model: PersonalInfoModel }) {
  const { form, args } = model
  return (
    <>
      <p className={styles.warning}>{lookupText('qingwubi')}</p>
      <h2 className={styles.section}>{lookupText('jibenxinxi')}</h2>
      <div className={styles.card}>
        <TextRow
          model={model}
          field="name"
          label={lookupText('name')}
          placeholder={lookupText('qingshuruzhenshixingming')}
        />
        {args.showIdCard && (
          <TextRow
            model={model}
            field="card"
            label="身份证号"
            placeholder="请输入证件号码"
            enterKeyHint="done"
            data-missing={!form.card}
          />
        )}
        <PickerRow
          model={model}
          field="gender"
          label={lookupText('sex')}
          hint={lookupText('selected')}
          onPick={() => model.pickGender()}
        />
        <PickerRow
          model={model}
          field="birthday"
          label={lookupText('shengri')}
          hint="请选择"
          onPick={() => model.pickBirthday()}
        />
        <TextRow
          model={model}
          field="height"
          label={`${lookupText('heigth')}(cm)`}
          placeholder={lookupText('shurushengao')}
          inputMode="numeric"
        />
        <TextRow
          model={model}
          field="weight"
          label={`${lookupText('weigth')}(kg)`}
          placeholder={lookupText('qingshurutizhong')}
          inputMode="numeric"
        />
      </div>
    </>
  )
}

interface RowProps {
  model: PersonalInfoModel
  field: PersonField
  label: string
}

function TextRow({ model, field, label, ...input }: RowProps & ComponentProps<'input'>) {
  return (
    <FormRow label={label} problem={model.problems[field]}>
      <input
        autoComplete="off"
        value={model.form[field]}
        onChange={(event) => model.set(field, event.target.value)}
        {...input}
      />
    </FormRow>
  )
}

function PickerRow({ model, field, label, hint, onPick }: RowProps & { hint: string; onPick: () => void }) {
  const value = model.form[field]
  return (
    <FormRow label={label} problem={model.problems[field]}>
      <button type="button" data-empty={!value} aria-label={`${label} ${value || hint}`} onClick={onPick}>
        {value || hint}
      </button>
    </FormRow>
  )
}

function FormRow({ label, problem, children }: { label: string; problem?: string; children: ReactNode }) {
  return (
    <div className={styles.row}>
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the control is among the children */}
      <label className={styles.field}>
        <span>{label}</span>
        {children}
      </label>
      {problem && (
        <p className={styles.problem} role="alert">
          {problem}
        </p>
      )}
    </div>
  )
}

export default pageModule(PersonalInfoModel, PersonalInfoPage)
