import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { FormCard, TextRow } from '../../ui/forms/FormCard'
import { RealNameAuthModel } from './RealNameAuthModel'
import styles from './RealNameAuthPage.module.css'

function RealNameAuthPage({ model }: { model: RealNameAuthModel }) {
  const { isRegistered, form, args } = model
  const { username, name, idNum } = args.record
  const account = <SettingsRow divider={isRegistered} title="账号" text={username} hideArrow />
  return (
    <PageFrame
      title="实名认证"
      onBack={() => model.back()}
      footer={!isRegistered && <AppButton onClick={() => model.submit()}>提交</AppButton>}
    >
      {isRegistered ? (
        <SettingsGroup>
          {account}
          <SettingsRow divider title="真实姓名" text={name} hideArrow />
          <SettingsRow title="身份证号码" text={<span className={styles.number}>{idNum}</span>} hideArrow />
        </SettingsGroup>
      ) : (
        <FormCard atEnd>
          {account}
          <TextRow form={form} name="name" label="真实姓名" placeholder="请输入真实姓名" />
          <TextRow
            form={form}
            name="idNumber"
            className={styles.number}
            label="身份证号码"
            placeholder="请输入身份证号码"
            enterKeyHint="done"
            autoCapitalize="characters"
            spellCheck={false}
          />
        </FormCard>
      )}
    </PageFrame>
  )
}

export default pageModule(RealNameAuthModel, RealNameAuthPage)
