import { Lock } from 'lucide-react'
import { TreePicture } from '../../measure/trees/TreePicture'
import styles from './LevelIcons.module.css'

interface LevelIconsProps {
  /** The highest level that is open. */
  unlocked: number
  selected: number
  /** Without it they only show how far the player has got. */
  onSelect?: (level: number) => void
}

/** The four trees of the game, on the grid of its scene. */
export function LevelIcons({ unlocked, selected, onSelect }: LevelIconsProps) {
  return [1, 2, 3, 4].map((level) => {
    const isOpen = level <= unlocked
    const Icon = onSelect ? 'button' : 'div'
    return (
      <Icon
        key={level}
        className={styles.icon}
        style={{ top: `calc(var(--u) * ${413 + 169 * (level - 1)})` }}
        data-locked={!isOpen}
        data-selected={level === selected}
        {...(onSelect && {
          type: 'button',
          'aria-pressed': level === selected,
          onClick: () => onSelect(level),
        })}
        aria-label={`第${level}棵`}
      >
        <TreePicture tree={level} />
        {isOpen ? <span>已开启</span> : <Lock className={styles.lock} aria-label="未开启" />}
      </Icon>
    )
  })
}
