import { X } from 'lucide-react'
import { useState } from 'react'
import { apiGet, asObject } from '../../api'
import { fullImageUrl } from '../../api/imageUrl'
import { readStoredBool, writeStoredBool } from '../../platform/stored'
import { ImageCheckBox } from '../../ui/controls/ImageCheckBox'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { showLoadingDialog } from '../../ui/overlays/loading'
import { type Overlay, showModalDialog } from '../../ui/overlays/overlay'
import styles from './showBreathGuide.module.css'

interface GuideOptions {
  isInhaled: boolean
  /** Also for those who don't want to see it again. */
  forced?: boolean
  signal: AbortSignal
}

/** Shows how to breathe, unless `guideSeen` is stored. Settles when the patient has closed it, or at once where there's nothing to show. */
export async function showBreathGuide(
  guideSeen: string,
  { isInhaled, forced = false, signal }: GuideOptions,
) {
  if (!forced && readStoredBool(guideSeen, false)) return
  const asked = apiGet('breath/record/getbreathguidesetting', undefined, { signal })
  // Whoever takes the box away plays without the guide.
  const box = showLoadingDialog()
  const reply = await Promise.race([asked, box.closed.then(() => undefined)]).finally(box.close)
  signal.throwIfAborted()
  const { breathe_in_training_guide_img: inhaled, breathe_out_training_guide_img: exhaled } =
    (reply?.ok && asObject(reply.data)) || {}
  const picture = isInhaled ? inhaled : exhaled
  if (typeof picture !== 'string' || !picture) return

  const dialog = showModalDialog(
    (open) => <BreathGuide dialog={open} isInhaled={isInhaled} picture={picture} guideSeen={guideSeen} />,
    { allowBack: false, barrierDismissible: false, barrierColor: 'rgb(20 40 60 / 80%)' },
  )
  signal.addEventListener('abort', () => dialog.close())
  await dialog.closed
  signal.throwIfAborted()
}

interface BreathGuideProps {
  dialog: Overlay
  isInhaled: boolean
  picture: string
  guideSeen: string
}

function BreathGuide({ dialog, isInhaled, picture, guideSeen }: BreathGuideProps) {
  const [isSeen, setSeen] = useState(() => readStoredBool(guideSeen, false))
  const title = `如何进行${isInhaled ? '吸气' : '呼气'}训练?`
  const remember = (seen: boolean) => {
    writeStoredBool(guideSeen, seen)
    setSeen(seen)
  }
  return (
    <div className={styles.guide} role="dialog" aria-modal aria-label={title}>
      <h2>{title}</h2>
      <div className={styles.picture}>
        <NetworkImageView src={fullImageUrl(picture)} width="100%" height="100%" fit="contain" />
        <button type="button" className={styles.close} aria-label="关闭" onClick={() => dialog.close()}>
          <X size={24} />
        </button>
      </div>
      <ImageCheckBox checked={isSeen} onChange={remember}>
        下次不再提示
      </ImageCheckBox>
    </div>
  )
}
