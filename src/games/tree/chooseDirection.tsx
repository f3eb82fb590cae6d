import { isTrainerBarred, mayUseTrainer } from '../../device'
import type { TrainingDirection } from '../../measure/pages'
import { phrases } from '../../ui/phrases'
import { showGameDialog } from '../scene/showGameDialog'
import { directions, shakes } from './shakes'

/** Asks how the player wants to breathe. `current` is what they did last. */
export async function chooseDirection(current?: TrainingDirection): Promise<TrainingDirection | undefined> {
  let chosen: TrainingDirection | undefined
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
