import { Bluetooth, ChevronRight, type LucideIcon, UsersRound } from 'lucide-react'
import { DoctorListPage } from '../../care/pages'
import { openPage } from '../../navigation/navigator'
import { tabModule } from '../../navigation/tabModule'
import { lookupText } from '../../platform/texts'
import { currentPatient, patients } from '../../session/patients'
import { logoutWithConfirm, openLogin } from '../../session/session'
import { userCenter } from '../../session/UserCenterModel'
import { unreadMessages } from '../../session/unreadMessages'
import { Avatar } from '../../ui/controls/Avatar'
import { CountBadge } from '../../ui/controls/CountBadge'
import { SettingsGroup, SettingsRow } from '../../ui/controls/SettingsRow'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { useModel } from '../../ui/useModel'
import { AboutPage, AccountSettingsPage, OfficialAccountPage } from '../pages'
import { MyModel } from './MyModel'
import styles from './MyTab.module.css'

function MyTab({ model }: { model: MyModel }) {
  useModel(model)
  const { isLoggedIn } = useModel(userCenter)
  return (
    <PullToRefresh topColor="var(--title-blue)" onRefresh={() => model.load()}>
      <Header model={model} />
      <SettingsGroup>
        <SettingsRow divider title={lookupText('xiugaimima')} onClick={() => model.changePassword()} />
        <SettingsRow divider title={lookupText('shipinjiaocheng')} onClick={() => model.openTutorials()} />
        <SettingsRow title={lookupText('yujizhi')} text="默认" hideArrow />
      </SettingsGroup>
      <SettingsGroup>
        <SettingsRow divider title="找医生" onClick={() => openPage(DoctorListPage)} />
        <SettingsRow divider title="我的问诊" onClick={() => model.openConsultations()} />
        <SettingsRow divider title="顾问服务订单" onClick={() => model.openServiceOrders()} />
        <MessageRow model={model} />
        <SettingsRow title="关注公众号" onClick={() => openPage(OfficialAccountPage)} />
      </SettingsGroup>
      <SettingsGroup>
        <SettingsRow
          divider
          title={lookupText('ruanjiangengxin')}
          trailing={
            model.hasUpdate ? (
              <span className={styles.badge}>{lookupText('yougengxin')}</span>
            ) : (
              lookupText('zuixinbanben')
            )
          }
          onClick={() => model.update()}
        />
        <SettingsRow title={lookupText('guanyu')} onClick={() => openPage(AboutPage)} />
      </SettingsGroup>
      {isLoggedIn && (
        <SettingsGroup>
          <SettingsRow
            title={<span className={styles.logout}>{lookupText('tuichudenglu')}</span>}
            hideArrow
            onClick={logoutWithConfirm}
          />
        </SettingsGroup>
      )}
    </PullToRefresh>
  )
}

function MessageRow({ model }: { model: MyModel }) {
  const { count } = useModel(unreadMessages)
  return (
    <SettingsRow
      divider
      title="消息中心"
      text={
        <span className={styles.unread}>
          <CountBadge count={count} />
        </span>
      }
      onClick={() => model.openMessages()}
    />
  )
}

function Header({ model }: { model: MyModel }) {
  const { isLoggedIn, currentUser } = useModel(userCenter)
  useModel(patients)
  return (
    <header className={styles.header}>
      <div className={styles.user}>
        <Avatar picture={currentUser?.avatar} size="1.2rem" />
        {isLoggedIn ? (
          <button
            type="button"
            className={styles.account}
            aria-label="账号设置"
            onClick={() => openPage(AccountSettingsPage, { returnAfterSave: false })}
          >
            <h1 className={styles.name}>{currentPatient()?.name ?? currentUser?.nickname}</h1>
            <ChevronRight size={20} />
          </button>
        ) : (
          <LoginPromptButton />
        )}
      </div>
      <div className={styles.managers}>
        <ManagerButton
          icon={UsersRound}
          label={lookupText('zhanghuguanli')}
          onClick={() => model.openPersons()}
        />
        <ManagerButton
          icon={Bluetooth}
          label={lookupText('shebeiguanli')}
          onClick={() => model.openDevices()}
        />
      </div>
    </header>
  )
}

function LoginPromptButton() {
  return (
    <button type="button" className={styles.login} onClick={openLogin}>
      去登录
    </button>
  )
}

function ManagerButton({
  icon: Icon,
  label,
  onClick,
}: {
  icon: LucideIcon
  label: string
  onClick: () => void
}) {
  return (
    <button type="button" onClick={onClick}>
      <Icon size={24} />
      {label}
    </button>
  )
}

export default tabModule(MyModel, MyTab)
