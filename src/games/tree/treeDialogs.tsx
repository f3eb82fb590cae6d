import { isTrainerBarred, mayUseTrainer } from '../../device'
import type { Direction } from '../../measure/pages'
import { TreePicture } from '../../measure/trees'
import { Bean } from '../../ui/emblems/Bean'
import { phrases } from '../../ui/phrases'
import { showGameDialog } from '../scene/GameDialog'
import styles from './treeDialogs.module.css'

/** Each way to shake the tree, and what the trainer must be allowed for it. */
export const shakes: Record<Direction, { name: string; use: 'inhale' | 'exhale' }> = {
  3: { name: '吸气摇树', use: 'inhale' },
  4: { name: '呼气摇树', use: 'exhale' },
}
const directions: readonly Direction[] = [3, 4]

/** Asks how the player wants to breathe. `current` is what they did last. */
export async function chooseDirection(current?: Direction): Promise<Direction | undefined> {
  let chosen: Direction | undefined
  const buttons = directions.map((direction) => {
    const { name, use } = shakes[direction]
    const isBarred = isTrainerBarred(use)
    const choose = () => {
      chosen = direction
    }
    return {
      text: name,
      look: direction === current ? ('main' as const) : ('plain' as const),
      disabled: isBarred,
      onClick: isBarred ? () => void mayUseTrainer(use) : choose,
    }
  })
  await showGameDialog({
    title: '选择训练模式',
    content: <p>{phrases('摇树进行中时，必须完成本组后，才可更换摇树模式。')}</p>,
    buttons,
    showClose: true,
    allowBack: false,
    barrierDismissible: false,
  }).closed
  return chosen
}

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

/** What a group has shaken from the tree. Answers what the player wants next; nothing when they just look at the tree. */
export async function showHarvest(beans: number): Promise<Direction | 'rest' | undefined> {
  let next: Direction | 'rest' | undefined
  const choice = (text: string, answer: Direction | 'rest', look: 'plain' | 'text') => ({
    text,
    look,
    onClick: () => {
      next = answer
    },
  })
  await showGameDialog({
    title: '本组累计获得呼吸豆',
    content: (
      <>
        <p className={styles.beans}>
          <Bean size="1.2em" />+{beans}
        </p>
        <h3 className={styles.again}>再来一次</h3>
      </>
    ),
    buttons: [
      ...directions.map((direction) => choice(shakes[direction].name, direction, 'plain')),
      choice('不玩了,休息一下', 'rest', 'text'),
    ],
    allowBack: false,
  }).closed
  return next
}
