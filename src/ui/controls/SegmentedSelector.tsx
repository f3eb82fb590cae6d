import styles from './SegmentedSelector.module.css'

interface SegmentedSelectorProps {
  items: readonly string[]
  index: number
  onChange: (index: number) => void
  /** What is chosen, for screen readers. */
  label?: string
  /** As wide as its card and in quiet colours, above what it chooses. */
  soft?: boolean
}

/** A bar of two or more texts of which one is chosen. */
export function SegmentedSelector({ items, index, onChange, label, soft }: SegmentedSelectorProps) {
  return (
    <div className={styles.bar} role="radiogroup" aria-label={label} data-soft={soft}>
      {items.map((item, at) => (
        // biome-ignore lint/a11y/useSemanticElements: a button is what it looks like and how it is used
        <button
          key={item}
          type="button"
          role="radio"
          aria-checked={at === index}
          onClick={() => onChange(at)}
        >
          {item}
        </button>
      ))}
    </div>
  )
}
