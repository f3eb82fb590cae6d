import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { AppButton } from '../../ui/controls/buttons'
import { NoticeBar } from '../../ui/controls/NoticeBar'
import { FormCard, PickerRow, TextRow } from '../../ui/forms/FormCard'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { PersonalInfoModel } from './PersonalInfoModel'
import styles from './PersonalInfoPage.module.css'

function PersonalInfoPage({ model }: { model: PersonalInfoModel }) {
  const { viewState } = useModel(model)
  return (
    <PageFrame
      title={lookupText('jibenxinxi')}
      onBack={() => model.back()}
      footer={
        viewState === 'idle' && <AppButton onClick={() => model.save()}>{lookupText('save')}</AppButton>
      }
    >
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => <PersonForm model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

function PersonForm({ model }: { model: PersonalInfoModel }) {
  const { form, args } = model
  useModel(form)
  return (
    <>
      <NoticeBar>{lookupText('qingwubi')}</NoticeBar>
      <h2 className={styles.section}>{lookupText('jibenxinxi')}</h2>
      <FormCard>
        <TextRow
          form={form}
          name="name"
          label={lookupText('name')}
          placeholder={lookupText('qingshuruzhenshixingming')}
          onChange={(name) => model.setName(name)}
        />
        {args.showIdCard && (
          <TextRow
            form={form}
            name="card"
            label="身份证号"
            placeholder="请输入证件号码"
            enterKeyHint="done"
            data-missing={!form.values.card}
          />
        )}
        <PickerRow
          form={form}
          name="gender"
          label={lookupText('sex')}
          hint={lookupText('selected')}
          onPick={() => model.chooseGender()}
        />
        <PickerRow
          form={form}
          name="birthday"
          label={lookupText('shengri')}
          hint="请选择"
          onPick={() => model.chooseBirthday()}
        />
        <TextRow
          form={form}
          name="height"
          label={`${lookupText('heigth')}(cm)`}
          placeholder={lookupText('shurushengao')}
          inputMode="numeric"
        />
        <TextRow
          form={form}
          name="weight"
          label={`${lookupText('weigth')}(kg)`}
          placeholder={lookupText('qingshurutizhong')}
          inputMode="numeric"
          enterKeyHint="done"
        />
      </FormCard>
    </>
  )
}

export default pageModule(PersonalInfoModel, PersonalInfoPage)
