import { Router } from 'lucide-react'
import { HelpArticlePage } from '../../media/pages'
import { openPage } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { hideKeyboard } from '../../platform/hideKeyboard'
import { AppButton } from '../../ui/controls/buttons'
import { NoticeBar } from '../../ui/controls/NoticeBar'
import { FormField, PasswordField } from '../../ui/forms/FormField'
import { WifiSetupModel } from './WifiSetupModel'
import styles from './wifi.module.css'

function WifiSetupPage({ model }: { model: WifiSetupModel }) {
  const { form } = model
  return (
    <PageFrame
      title="连接设备"
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => openPage(HelpArticlePage, { title: 'Wi-Fi配网说明' })}>
          帮助
        </button>
      }
    >
      <Router className={styles.router} strokeWidth={1} aria-hidden />
      <NoticeBar>只支持2.4G Wi-Fi网络</NoticeBar>
      <form
        className={styles.form}
        onSubmit={(event) => {
          event.preventDefault()
          hideKeyboard()
          model.next()
        }}
      >
        <p className={styles.label}>浏览器无法搜索 Wi-Fi，请手动输入 2.4G 网络名称</p>
        <FormField
          form={form}
          name="ssid"
          hint="Wi-Fi名称"
          autoComplete="off"
          autoCapitalize="none"
          spellCheck={false}
        />
        <p className={styles.label}>请输入Wi-Fi密码</p>
        <PasswordField form={form} name="password" hint="密码" autoComplete="off" />
        <AppButton type="submit" className={styles.next}>
          下一步
        </AppButton>
      </form>
    </PageFrame>
  )
}

export default pageModule(WifiSetupModel, WifiSetupPage)
