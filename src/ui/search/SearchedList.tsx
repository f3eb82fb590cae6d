/*
 * Draws a searchable list in two parts that share one `SearchedListModel`. The field passes
 * typing, searches and the cross on to the model, and the list part shows what has come of them.
 * Where the model says so, the earlier searches take the place of the results, and choosing one
 * searches for it again.
 */
import { Trash2 } from 'lucide-react'
import { LabelChip } from '../controls/LabelChip'
import { SearchBar } from '../controls/SearchBar'
import { ListLoadFooter } from '../lists/ListLoadFooter'
import { PagedList, type PagedListProps } from '../lists/PagedList'
import { useModel } from '../useModel'
import styles from './SearchedList.module.css'
import type { SearchedListModel } from './SearchedListModel'

interface SearchedListProps<T> extends PagedListProps<T> {
  model: SearchedListModel<T>
}

/** The field that searches it: above the list, or in the place of the page's title. */
export function SearchedListField<T>({ model }: { model: SearchedListModel<T> }) {
  const { text } = useModel(model)
  return (
    <SearchBar
      hint="输入搜索的内容"
      value={text}
      onChange={(changed) => model.setText(changed)}
      onSearch={(word) => model.search(word)}
      onClear={() => model.clear()}
    />
  )
}

/** What was found, or the earlier searches. */
export function SearchedList<T extends object>(props: SearchedListProps<T>) {
  const { model } = props
  const { showsWords, showsEarlier, wanted } = useModel(model)
  if (showsWords) return <EarlierSearches model={model} />
  // The items on screen belong to an older search here, so the retry asks for `wanted`, the word
  // that failed.
  const failure = showsEarlier && <ListLoadFooter state="failed" onLoadMore={() => model.search(wanted)} />
  // The props are spread last, so an `emptyText` or `header` from the caller replaces the one set
  // here.
  return <PagedList emptyText="没有搜索到任何内容" header={failure} {...props} />
}

/**
 * Doesn't follow the model itself: it is drawn anew with `SearchedList`, which does.
 */
function EarlierSearches<T>({ model }: { model: SearchedListModel<T> }) {
  return (
    <section className={styles.earlier}>
      <div className={styles.heading}>
        <h2>历史搜索</h2>
        <button type="button" aria-label="清除历史搜索" onClick={() => model.forgetWords()}>
          <Trash2 size={20} />
        </button>
      </div>
      <div className={styles.words}>
        {model.words.map((word) => (
          <LabelChip key={word} title={word} onClick={() => model.search(word)} />
        ))}
      </div>
    </section>
  )
}
