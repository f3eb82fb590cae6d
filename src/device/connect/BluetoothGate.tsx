import { Bluetooth } from 'lucide-react'
import { type ReactNode, useSyncExternalStore } from 'react'
import { PageFrame } from '../../navigation/PageFrame'
import { bluetooth } from '../../platform/bluetooth'
import { showToast } from '../../ui/overlays/toast'
import { StateView } from '../../ui/states/StateViews'
import styles from './connect.module.css'

interface GateProps {
  title: string
  onBack: () => void
  children: ReactNode
}

/** A page that needs Bluetooth, or what keeps the phone from offering it. */
export function BluetoothGate({ title, onBack, children }: GateProps) {
  const central = bluetooth()
  const adapter = useSyncExternalStore(
    (listener) => central.onAdapterChange(listener),
    () => central.adapter,
  )
  if (adapter === 'off') return <BluetoothOffPage title={title} onBack={onBack} />
  return (
    <PageFrame title={title} onBack={onBack}>
      {adapter === 'on' ? (
        children
      ) : (
        <StateView
          image={<Bluetooth className={styles.unsupported} strokeWidth={1} />}
          message="请用 Chrome 打开以连接设备"
        />
      )}
    </PageFrame>
  )
}

const HOW_TO_SWITCH_ON = '请从屏幕顶部下滑，在快捷设置中打开蓝牙'

/** No browser can switch Bluetooth on: it says where the user can. */
function BluetoothOffPage({ title, onBack }: Omit<GateProps, 'children'>) {
  const check = async () => {
    if ((await bluetooth().checkAdapter()) === 'off') showToast(HOW_TO_SWITCH_ON, true)
  }
  return (
    <PageFrame title="" name={title} bar="blue" background="var(--app-blue)" onBack={onBack}>
      <div className={styles.off}>
        <Bluetooth className={styles.glyph} strokeWidth={1} aria-hidden />
        <p>请开启手机蓝牙连接呼吸训练设备</p>
        <button type="button" className={styles.switchOn} onClick={check}>
          打开蓝牙
        </button>
      </div>
    </PageFrame>
  )
}
