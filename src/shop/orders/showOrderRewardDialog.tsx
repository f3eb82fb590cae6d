import { fullImageUrl } from '../../api/imageUrl'
import { looseText, type RecordOf, record, textForm } from '../../api/read'
import { AppButton, CopyButton } from '../../ui/controls/buttons'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { copyText } from '../../ui/copyText'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { sharePicture } from '../../ui/share'
import styles from './showOrderRewardDialog.module.css'

/** What an order brings besides, and whom to ask for it. */
export const OrderReward = record({
  title: textForm,
  content: textForm,
  qr_code: looseText.or(''),
  wechat: textForm.or(''),
})
export type OrderReward = RecordOf<typeof OrderReward>

export function showOrderRewardDialog(reward: OrderReward): Overlay {
  const dialog: Overlay = showAppDialog({
    title: reward.title,
    showClose: true,
    barrierDismissible: false,
    content: <Reward reward={reward} onLeave={() => dialog.close()} />,
  })
  return dialog
}

function Reward({ reward, onLeave }: { reward: OrderReward; onLeave: () => void }) {
  const { content, qr_code, wechat } = reward
  const code = qr_code && fullImageUrl(qr_code)
  const share = () => {
    onLeave()
    sharePicture(code)
  }
  const copy = () => {
    onLeave()
    copyText(wechat)
  }
  return (
    <div className={styles.reward}>
      <p>{content}</p>
      {code && (
        <>
          <NetworkImageView src={code} alt="客服二维码" width="3rem" height="3rem" />
          <AppButton onClick={share}>发送到微信文件传输助手</AppButton>
          <p>在微信中长按二维码识别并添加客服领取</p>
        </>
      )}
      {wechat && (
        <>
          <p>您可以直接添加客服微信领取</p>
          <p>
            {wechat} <CopyButton onClick={copy} />
          </p>
        </>
      )}
    </div>
  )
}
