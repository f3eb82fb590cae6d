import { fullImageUrl } from '../../api/imageUrl'
import { NetworkImageView } from '../../ui/controls/NetworkImageView'
import { showAppDialog } from '../../ui/overlays/appDialog'
import type { Overlay } from '../../ui/overlays/overlay'
import { phrases } from '../../ui/phrases'
import { Rays } from '../shared/Rays'
import type { TitledImageItem } from './prizeRecords'
import styles from './showPrize.module.css'

/** Tells what was won, and offers another draw for its price. */
export function showPrize(
  { title = '', image = '' }: TitledImageItem,
  price: string | undefined,
  drawAgain: () => void,
) {
  const again = () => {
    dialog.close()
    drawAgain()
  }
  const dialog: Overlay = showAppDialog({
    // What screen readers call it.
    message: `恭喜获得${title}`,
    showClose: true,
    content: (
      <div className={styles.prize}>
        <h2>
          {phrases('恭喜获得')}
          <em>{phrases(title)}</em>
        </h2>
        <Rays>
          <NetworkImageView
            src={image && fullImageUrl(image)}
            width="3.2rem"
            height="3.2rem"
            fit="contain"
            radius="12px"
          />
        </Rays>
        <p>{phrases('再抽几次，奖品更丰厚')}</p>
        <button type="button" className={styles.again} onClick={again}>
          {price !== undefined && phrases(`${price}呼吸豆`)}
          {phrases('再抽一次')}
        </button>
      </div>
    ),
  })
}
