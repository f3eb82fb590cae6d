/*
 * Lays out the account's settings as rows and turns taps, typing and saving into calls on the
 * model. The components keep no state of their own; they read what they show from the model while
 * rendering. The rows sit inside a function, so the record is read when the body calls for them.
 */
import { Pencil } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { Avatar } from '../../ui/controls/Avatar'
import { AppButton } from '../../ui/controls/buttons'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { AccountSettingsModel } from './AccountSettingsModel'
import styles from './AccountSettingsPage.module.css'

function AccountSettingsPage({ model }: { model: AccountSettingsModel }) {
  // The one subscription to the model here: the rows and the nickname field read it directly and
  // rely on this component rendering again.
  const { viewState } = useModel(model)
  return (
    <PageFrame
      title="账号设置"
      onBack={() => model.back()}
      footer={viewState === 'idle' && <AppButton onClick={() => model.save()}>保存</AppButton>}
    >
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => <Settings model={model} />}
      </ViewStateBody>
    </PageFrame>
  )
}

/**
 * Reads the record without a check, so it must be there before this renders. Both flags count as
 * set only as the number 1: with 0 or the text "1" the rows say '设置密码' and '未实名'.
 */
function Settings({ model }: { model: AccountSettingsModel }) {
  const { record } = model
  return (
    <SettingsGroup>
      <SettingsRow
        divider
        title="头像"
        trailing={<Avatar picture={record.avatar} size="44px" />}
        onClick={() => model.changeAvatar()}
      />
      <SettingsRow divider title="账号" text={model.maskedAccount} hideArrow />
      <SettingsRow divider title="昵称" trailing={<NicknameField model={model} />} />
      <SettingsRow divider title="个人简介" onClick={() => model.introduce()} />
      <SettingsRow
        divider
        title={record.isSetPassword === 1 ? '修改密码' : '设置密码'}
        onClick={() => model.changePassword()}
      />
      <SettingsRow
        divider
        title="实名认证"
        text={record.renzheng === 1 ? '已实名' : '未实名'}
        onClick={() => model.registerName()}
      />
      <SettingsRow title="注销账号" onClick={() => model.cancelAccount()} />
    </SettingsGroup>
  )
}

/**
 * A typed letter stays only if setNickname takes it into the model's nickname and the page renders
 * again. Under review the input is locked and loses its pencil.
 */
function NicknameField({ model }: { model: AccountSettingsModel }) {
  const { nicknameProblem, reviewLabel } = model
  return (
    <div className={styles.nickname}>
      {reviewLabel && <span className={styles.red}>{reviewLabel}</span>}
      <input
        aria-label="昵称"
        placeholder="昵称"
        autoComplete="off"
        value={model.nickname}
        disabled={model.isUnderReview}
        onChange={(event) => model.setNickname(event.target.value)}
      />
      {!model.isUnderReview && <Pencil size={14} aria-hidden />}
      {nicknameProblem && (
        <p className={styles.red} role="alert">
          {nicknameProblem}
        </p>
      )}
    </div>
  )
}

export default pageModule(AccountSettingsModel, AccountSettingsPage)
