import { AppButton } from '../../ui/controls/buttons'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import type { Overlay } from '../../ui/overlays/overlay'
import { showSheet } from '../../ui/overlays/showSheet'
import type { RecordViewModel } from '../../ui/states/RecordViewModel'
import { useModel } from '../../ui/useModel'
import type { PointsGoods } from './PointsGoods'
import { pointsPrice } from './pointsPrice'
import styles from './showBeanPaySheet.module.css'

/** Goods that come at once are paid here. The sheet stays until `onPay` closes it. */
export const showBeanPaySheet = (goods: RecordViewModel<PointsGoods>, onPay: (sheet: Overlay) => void) =>
  showSheet(
    '确认付款',
    (sheet) => (
      <>
        <p>
          <BeanPrice goods={goods} /> 呼吸豆
        </p>
        <SettingsRow title="支付方式" text="呼吸豆" hideArrow />
        <AppButton onClick={() => onPay(sheet)}>立即支付</AppButton>
      </>
    ),
    { className: styles.sheet },
  )

/** It may change while the sheet is open. */
function BeanPrice({ goods }: { goods: RecordViewModel<PointsGoods> }) {
  const { record } = useModel(goods)
  return <strong>{pointsPrice(record!, 0).price}</strong>
}
