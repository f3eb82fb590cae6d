import type { TrainingDirection } from '../../measure/pages'
import { Bean } from '../../ui/emblems/Bean'
import { showGameDialog } from '../scene/showGameDialog'
import styles from './chooseAfterHarvest.module.css'
import { directions, shakes } from './shakes'

/** What a group has shaken from the tree. Answers what the player wants next; nothing when they just look at the tree. */
export async function chooseAfterHarvest(beans: number): Promise<TrainingDirection | 'rest' | undefined> {
  let next: TrainingDirection | 'rest' | undefined
  const choice = (text: string, answer: TrainingDirection | 'rest', look: 'plain' | 'text') => ({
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
