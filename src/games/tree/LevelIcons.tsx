import { Lock } from 'lucide-react'
import { TreePicture } from '../../measure/trees'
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
    const look = {
      className: styles.icon,
      style: { top: `calc(var(--u) * ${413 + 169 * (level - 1)})` },
      'data-locked': !isOpen,
      'data-selected': level === selected,
    }
    const content = (
      <>
        <span className={styles.plate}>
          <TreePicture tree={level} />
          {!isOpen && <Lock className={styles.lock} aria-hidden />}
        </span>
        <span className={styles.state}>{isOpen ? '已开启' : '未开启'}</span>
      </>
    )
    return onSelect ? (
      <button
        key={level}
        type="button"
        aria-label={`第${level}棵，${isOpen ? '已开启' : '未开启'}`}
        aria-pressed={level === selected}
        onClick={() => onSelect(level)}
        {...look}
      >
        {content}
      </button>
    ) : (
      <div key={level} {...look}>
        {content}
      </div>
    )
  })
}
