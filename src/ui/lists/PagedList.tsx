import type { ReactElement, ReactNode } from 'react'
import { EmptyView, LoadingView, NetworkErrorView } from '../states/StateViews'
import { useModel } from '../useModel'
import { ListLoadFooter } from './ListLoadFooter'
import { LongList } from './LongList'
import type { PagedListModel } from './PagedListModel'
import { PullToRefresh } from './PullToRefresh'

interface PagedItemsProps<T> {
  model: PagedListModel<T>
  /** How the items are laid out: margins, gaps, columns. */
  className?: string
  /** Takes the place of the standard empty view. */
  empty?: ReactNode
  emptyText?: string
  /** See `LongList`. */
  step?: number
  /** Draws one item as an `li` with a `key`. An item that changes has to become another object. */
  children: (item: T) => ReactElement
}

/** A list with its states, going on by itself at its end, where something else scrolls it. */
export function PagedItems<T extends object>({
  model,
  className,
  empty,
  emptyText,
  step,
  children,
}: PagedItemsProps<T>) {
  const { items, viewState, viewStateError, footer } = useModel(model)
  const retry = () => model.initData()
  if (viewState === 'busy') return <LoadingView />
  if (viewState === 'empty') return empty ?? <EmptyView message={emptyText} onRefresh={retry} />
  if (items.length > 0)
    return (
      <LongList
        items={items}
        className={className}
        draw={children}
        step={step}
        footer={<ListLoadFooter state={footer} onLoadMore={() => model.loadMore()} />}
      />
    )
  return viewState === 'error' && <NetworkErrorView error={viewStateError} onRetry={retry} />
}

export interface PagedListProps<T> extends PagedItemsProps<T> {
  /** Scrolls away with the items and stays in every state. What keeps its place stands above the `PagedList`. */
  header?: ReactNode
  /** See `PullToRefresh`. */
  topColor?: string
  /** Loads more than the list when it's pulled down. Answers whether that worked. */
  onRefresh?: () => Promise<boolean>
}

/** The same, pulled down to refresh. */
export function PagedList<T extends object>({ header, topColor, onRefresh, ...list }: PagedListProps<T>) {
  return (
    <PullToRefresh topColor={topColor} onRefresh={onRefresh ?? (() => list.model.refresh())}>
      {header}
      <PagedItems {...list} />
    </PullToRefresh>
  )
}
