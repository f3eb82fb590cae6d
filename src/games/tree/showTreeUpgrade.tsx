import { TreePicture } from '../../measure/trees'
import { phrases } from '../../ui/phrases'
import { showGameDialog } from '../scene/showGameDialog'
import styles from './showTreeUpgrade.module.css'

/** Another tree has opened. Settles when the player knows. */
export function showTreeUpgrade(tree: number): Promise<void> {
  return showGameDialog({
    title: '您的摇钱树升级啦',
    content: (
      <>
        <div className={styles.tree}>
          <TreePicture tree={tree} />
        </div>
        <p>{phrases('每天摇一摇获得大量呼吸豆')}</p>
      </>
    ),
    buttons: [{ text: '去看看' }],
    showClose: true,
  }).closed
}
