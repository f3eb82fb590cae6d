import { X } from 'lucide-react'
import { AppButton } from '../../ui/controls/buttons'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import type { RecordViewModel } from '../../ui/states/RecordViewModel'
import { useModel } from '../../ui/useModel'
import type { PointsGoods } from './PointsGoods'
import { pointsPrice } from './pointsPrice'
import styles from './showBeanPaySheet.module.css'

/** Goods that come at once are paid here. The sheet stays until `onPay` closes it. */
export function showBeanPaySheet(goods: RecordViewModel<PointsGoods>, onPay: (sheet: Overlay) => void) {
  showModalDialog(
    (sheet) => (
      <div className={styles.sheet} role="dialog" aria-modal aria-label="确认付款">
        <header>
          <h2>确认付款</h2>
          <button type="button" aria-label="关闭" onClick={() => sheet.close()}>
            <X size={20} aria-hidden />
          </button>
        </header>
        <p>
          <BeanPrice goods={goods} /> 呼吸豆
        </p>
        <SettingsRow title="支付方式" text="呼吸豆" hideArrow />
        <AppButton onClick={() => onPay(sheet)}>立即支付</AppButton>
      </div>
    ),
    { place: 'bottom' },
  )
}

/** It may change while the sheet is open. */
function BeanPrice({ goods }: { goods: RecordViewModel<PointsGoods> }) {
  const { record } = useModel(goods)
  return <strong>{pointsPrice(record!, 0).price}</strong>
}
