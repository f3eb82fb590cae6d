import type { ReactNode } from 'react'
import { isChineseLocale, lookupText } from '../../../platform/texts'
import { BaseModel } from '../../../ui/BaseModel'
import { showModalDialog } from '../../../ui/overlays/overlay'
import { phrases } from '../../../ui/phrases'
import { useModel } from '../../../ui/useModel'
import styles from './BreathingGuideDialog.module.css'
import { ExhalingPicture } from './pictures'

/** What the patient is to do. It also decides how they may close the card. */
export type GuideDialogType =
  'Exhale' | 'PressOnTop' | 'DoNotBlow' | 'Fen' | 'Vertical' | 'Even' | 'ApplyMedicine'

const closedByTap: readonly (GuideDialogType | undefined)[] = ['Fen', 'Vertical', 'Even']
const closedByBackKey: readonly (GuideDialogType | undefined)[] = ['ApplyMedicine', 'Vertical']

/** Lengths are units of the design. */
interface GuideOptions {
  title: string
  /** In the same style. */
  title2?: string
  subtitle?: string
  /** Beside the texts. */
  icon?: ReactNode
  icon_width?: number
  icon_height?: number
  /** Beneath them. */
  image?: ReactNode
  image_width?: number
  image_height?: number
  /** What stands beside the image, with the seconds that are left. */
  imageIntro?: (secondsLeft: string) => ReactNode
  /** After so many milliseconds the card closes itself; without any it stays. */
  miao?: number
  type?: GuideDialogType
}

/** A card that tells the patient what to do next. */
export class BreathingGuideDialog extends BaseModel {
  secondsLeft = 0
  private stopClosing = () => {}
  private stopCounting?: () => void
  private readonly overlay

  constructor(public options: GuideOptions) {
    super()
    const dialog = this
    this.overlay = showModalDialog(() => <GuideCard dialog={dialog} />, {
      get allowBack() {
        return closedByBackKey.includes(dialog.guideDialogType)
      },
      barrierColor: 'transparent',
      barrierDismissible: false,
    })
    this.closed.then(() => this.dispose())
    this.updateGuideDialog(options)
  }

  get closed(): Promise<void> {
    return this.overlay.closed
  }

  get guideDialogType(): GuideDialogType | undefined {
    return this.options.type
  }

  readonly close = () => this.overlay.close()

  tapped() {
    if (closedByTap.includes(this.guideDialogType)) this.close()
  }

  /** Shows something else, for as long as that asks for. */
  updateGuideDialog(options: GuideOptions) {
    const { miao = 0, imageIntro } = options
    this.options = options
    this.secondsLeft = Math.trunc(miao / 1000)
    this.stopClosing()
    if (miao > 0) this.stopClosing = this.after(miao, this.close)
    if (imageIntro) this.stopCounting ??= this.every(1000, () => this.countDownOnce())
    this.notify()
  }

  private countDownOnce() {
    this.secondsLeft = Math.max(0, this.secondsLeft - 1)
    this.notify()
  }
}

const size = (width?: number, height?: number) => ({
  width: width && `${width / 100}rem`,
  height: height && `${height / 100}rem`,
})

function GuideCard({ dialog }: { dialog: BreathingGuideDialog }) {
  const { options, secondsLeft } = useModel(dialog)
  const { title, title2, subtitle, icon, image, image_width = 0, imageIntro } = options
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the back key closes those that may be closed
    <div
      role="dialog"
      aria-label={title}
      className={styles.card}
      data-large={image_width >= 200}
      onClick={() => dialog.tapped()}
    >
      <div className={styles.row}>
        {icon && <div style={size(options.icon_width, options.icon_height)}>{icon}</div>}
        <div className={styles.texts} data-centred={isChineseLocale()}>
          <p>{phrases(title)}</p>
          {title2 && <p>{phrases(title2)}</p>}
          {subtitle && <small>{phrases(subtitle)}</small>}
        </div>
      </div>
      {image && (
        <div className={styles.row}>
          {imageIntro?.(String(secondsLeft))}
          <div style={size(image_width, options.image_height)}>{image}</div>
        </div>
      )}
    </div>
  )
}

/** To breathe out, between two inhalations. A card that is open already shows it from now on. */
export function buildExhaleGuideOptions(open?: BreathingGuideDialog): GuideOptions {
  const options: GuideOptions = {
    title: lookupText('huanmanhuqi'),
    image: <ExhalingPicture />,
    image_width: 216,
    image_height: 222,
    miao: 2000,
    type: 'Exhale',
  }
  open?.updateGuideDialog(options)
  return options
}
