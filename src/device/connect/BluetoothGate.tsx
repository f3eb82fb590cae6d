import { Bluetooth, ChevronLeft } from 'lucide-react'
import { type ReactNode, useLayoutEffect, useRef, useSyncExternalStore } from 'react'
import { PageFrame } from '../../navigation/PageFrame'
import { bluetooth } from '../../platform/bluetooth'
import { takeFocus } from '../../ui/layers/focus'
import { useStatusBarColour } from '../../ui/layers/statusBar'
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
  if (adapter === 'off') return <BluetoothOffPage onBack={onBack} />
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

const APP_BLUE = '#049aff'
const HOW_TO_SWITCH_ON = '请从屏幕顶部下滑，在快捷设置中打开蓝牙'

/** No browser can switch Bluetooth on: it says where the user can. */
function BluetoothOffPage({ onBack }: { onBack: () => void }) {
  const heading = useRef<HTMLHeadingElement>(null)
  useLayoutEffect(() => takeFocus(heading.current!), [])
  useStatusBarColour(APP_BLUE)
  const check = async () => {
    if ((await bluetooth().checkAdapter()) === 'off') showToast(HOW_TO_SWITCH_ON, true)
  }
  return (
    <div className={styles.off}>
      <button type="button" className={styles.back} aria-label="返回" onClick={onBack}>
        <ChevronLeft size="0.48rem" />
      </button>
      <Bluetooth className={styles.glyph} strokeWidth={1} aria-hidden />
      <h1 ref={heading} tabIndex={-1}>
        请开启手机蓝牙连接呼吸训练设备
      </h1>
      <button type="button" className={styles.switchOn} onClick={check}>
        打开蓝牙
      </button>
    </div>
  )
}
