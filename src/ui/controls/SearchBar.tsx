import { CircleX, Search } from 'lucide-react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import styles from './SearchBar.module.css'

interface SearchBarProps {
  value: string
  onChange: (text: string) => void
  /** Told the text as it was when the user sent it off. */
  onSearch: (text: string) => void
  /** Makes the button give the search up. The keyboard starts it then, and the cross does no more than empty the field. */
  onCancel?: () => void
  /** Takes the place of searching for everything where the cross has emptied the field. */
  onClear?: () => void
  /** The user has turned to something else. */
  onLeave?: () => void
  hint?: string
  /** Leaves a long hint room: the keyboard's key alone starts the search. */
  noButton?: boolean
  /** Whether there's a search to clear. Otherwise the cross stands beside any text. */
  isSearched?: boolean
}

/** A field with its search button, above a list. Emptying it with its cross searches for everything again. */
export function SearchBar(props: SearchBarProps) {
  const { value, onChange, onSearch, onCancel, onClear, onLeave, hint = '输入搜索内容', noButton } = props
  const clear = () => {
    onChange('')
    if (onClear) onClear()
    else if (!onCancel) onSearch('')
  }
  return (
    <search>
      <form
        className={styles.bar}
        onSubmit={(event) => {
          event.preventDefault()
          hideKeyboard()
          onSearch(value)
        }}
        onBlur={(event) => event.currentTarget.contains(event.relatedTarget) || onLeave?.()}
      >
        <div className={styles.field}>
          <Search size={18} />
          <input
            placeholder={hint}
            aria-label={hint}
            enterKeyHint="search"
            autoComplete="off"
            value={value}
            onChange={(event) => onChange(event.target.value)}
          />
          {(props.isSearched ?? value) && (
            <button type="button" aria-label="清空" onClick={clear}>
              <CircleX size={18} />
            </button>
          )}
        </div>
        {!noButton && (
          <button type={onCancel ? 'button' : 'submit'} className={styles.button} onClick={onCancel}>
            {onCancel ? '取消' : '搜索'}
          </button>
        )}
      </form>
    </search>
  )
}
