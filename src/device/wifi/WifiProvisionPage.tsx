import { CircleCheck, CircleX, Wifi } from 'lucide-react'
import { HelpArticlePage } from '../../media/pages'
import { openPage, popToFirstRoute } from '../../navigation/navigator'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { AppButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { WifiProvisionModel } from './WifiProvisionModel'
import styles from './wifi.module.css'

const HELP_ARTICLE = 39

function WifiProvisionPage({ model }: { model: WifiProvisionModel }) {
  const { state } = useModel(model)
  return (
    <PageFrame
      title="设备添加中"
      onBack={() => model.back()}
      actions={
        <button
          type="button"
          onClick={() => openPage(HelpArticlePage, { title: 'Wi-Fi配网说明', id: HELP_ARTICLE })}
        >
          帮助
        </button>
      }
    >
      <div className={styles.provision}>
        {state === 'joining' && <Joining />}
        {state === 'joined' && <Joined />}
        {state === 'failed' && <Failed onRetry={() => model.join()} />}
      </div>
    </PageFrame>
  )
}

function Joining() {
  return (
    <>
      <h2>开始配网</h2>
      <Wifi className={styles.joining} strokeWidth={1.5} aria-hidden />
      <p>{phrases('路由器、手机和设备尽量靠近')}</p>
    </>
  )
}

function Joined() {
  return (
    <>
      <h2>配网成功</h2>
      <p>{phrases('现在可以体验Zefo呼吸训练器')}</p>
      <CircleCheck className={styles.joined} strokeWidth={1.5} aria-hidden />
      <AppButton onClick={popToFirstRoute}>立即体验</AppButton>
    </>
  )
}

function Failed({ onRetry }: { onRetry: () => void }) {
  return (
    <>
      <p>
        <span className={styles.star}>*</span>失败原因 连接设备不成功
      </p>
      <h2>{phrases('连接设备添加失败')}</h2>
      <CircleX className={styles.failed} strokeWidth={1.5} aria-hidden />
      <div className={styles.reasons}>
        <p>请重试并检查一下问题</p>
        <p>1.设备与路由器近路是否过远</p>
        <p>2.wifi密码是否正确</p>
        <p>3.设备是否处于“待配网”状态</p>
      </div>
      <AppButton onClick={onRetry}>重试</AppButton>
    </>
  )
}

export default pageModule(WifiProvisionModel, WifiProvisionPage)
