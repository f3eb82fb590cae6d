import { CircleX, Search } from 'lucide-react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import styles from './SearchBar.module.css'

interface SearchBarProps {
  value: string
  onChange: (text: string) => void
  onSearch: () => void
  /** Follows on emptying the field with its cross: a list shows everything again, unless told otherwise. */
  onClear?: () => void
  /** Gives the search up with the button beside the field; the keyboard starts it then. */
  onCancel?: () => void
  hint?: string
}

/** A field with its search button, above what is found. */
export function SearchBar({
  value,
  onChange,
  onSearch,
  onClear = onSearch,
  onCancel,
  hint = '输入搜索内容',
}: SearchBarProps) {
  const clear = () => {
    onChange('')
    onClear()
  }
  return (
    <search>
      <form
        className={styles.bar}
        onSubmit={(event) => {
          event.preventDefault()
          hideKeyboard()
          onSearch()
        }}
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
          {value && (
            <button type="button" aria-label="清空" onClick={clear}>
              <CircleX size={18} />
            </button>
          )}
        </div>
        <button type={onCancel ? 'button' : 'submit'} className={styles.button} onClick={onCancel}>
          {onCancel ? '取消' : '搜索'}
        </button>
      </form>
    </search>
  )
}
