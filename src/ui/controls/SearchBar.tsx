import { CircleX, Search } from 'lucide-react'
import { hideKeyboard } from '../../platform/hideKeyboard'
import styles from './SearchBar.module.css'

interface SearchBarProps {
  value: string
  onChange: (text: string) => void
  onSearch: () => void
  hint?: string
}

/** A field with its search button, above a list. Emptying it with its cross searches for everything again. */
export function SearchBar({ value, onChange, onSearch, hint = '输入搜索内容' }: SearchBarProps) {
  const clear = () => {
    onChange('')
    onSearch()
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
        <button type="submit" className={styles.button}>
          搜索
        </button>
      </form>
    </search>
  )
}
