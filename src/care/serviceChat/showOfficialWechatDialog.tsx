import { fullImageUrl } from '../../api/imageUrl'
import { type RecordOf, record, text, textForm } from '../../api/read'
import { AppButton, CopyButton } from '../../ui/controls/buttons'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { copyText } from '../../ui/copyText'
import { saveImage } from '../../ui/images/saveImage'
import { showAppDialog } from '../../ui/overlays/appDialog'
import { phrases } from '../../ui/phrases'
import styles from './showOfficialWechatDialog.module.css'

/** How to reach customer service in WeChat. */
export const OfficialWechat = record({ qr_code: text, wechat: textForm })

export function showOfficialWechatDialog({ qr_code, wechat }: RecordOf<typeof OfficialWechat>) {
  const code = qr_code && fullImageUrl(qr_code)
  const dialog = showAppDialog({
    showClose: true,
    barrierDismissible: false,
    content: (
      <div className={styles.contact}>
        {code && (
          <>
            <NetworkImageView src={code} alt="客服微信二维码" width="3.2rem" height="3.2rem" />
            <AppButton
              onClick={() => {
                dialog.close()
                // A browser hands nothing to WeChat, which reads codes from the phone's pictures as well.
                saveImage(code)
              }}
            >
              发送到微信文件传输助手
            </AppButton>
            <p>{phrases('在微信中长按二维码识别并添加客服')}</p>
          </>
        )}
        {wechat && (
          <>
            <p className={styles.alternative}>您可以直接添加客服微信</p>
            <p className={styles.id}>
              {wechat}
              <CopyButton
                onClick={() => {
                  dialog.close()
                  copyText(wechat)
                }}
              />
            </p>
          </>
        )}
      </div>
    ),
  })
}
