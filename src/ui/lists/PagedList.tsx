import type { ReactElement, ReactNode } from 'react'
import { EmptyView, LoadingView, NetworkErrorView } from '../states/StateViews'
import { useModel } from '../useModel'
import { ListLoadFooter } from './ListLoadFooter'
import { LongList } from './LongList'
import type { PagedListModel } from './PagedListModel'
import { PullToRefresh } from './PullToRefresh'

export interface PagedListProps<T> {
  model: PagedListModel<T>
  /** Scrolls away with the items and stays in every state. What keeps its place stands above the `PagedList`. */
  header?: ReactNode
  /** How the items are laid out: margins, gaps, columns. */
  className?: string
  /** Takes the place of the standard empty view. */
  empty?: ReactNode
  emptyText?: string
  footerText?: string
  /** See `LongList`. */
  step?: number
  /** See `PullToRefresh`. */
  topColor?: string
  /** Loads more than the list when it's pulled down. Answers whether that worked. */
  onRefresh?: () => Promise<boolean>
  /** Draws one item as an `li` with a `key`. An item that changes has to become another object. */
  children: (item: T) => ReactElement
}

/** A list with its states, pulled down to refresh, going on by itself at its end. */
export function PagedList<T extends object>({
  model,
  header,
  className,
  empty,
  emptyText,
  footerText,
  step,
  topColor,
  onRefresh = () => model.refresh(),
  children,
}: PagedListProps<T>) {
  const { items, viewState, viewStateError, footer } = useModel(model)
  const retry = () => model.initData()
  const content = () => {
    if (viewState === 'busy') return <LoadingView />
    if (viewState === 'empty') return empty ?? <EmptyView message={emptyText} onRefresh={retry} />
    if (items.length > 0)
      return (
        <LongList
          // Rows are drawn when there's time: those of another list mustn't stand here until then.
          key={model.listNumber}
          items={items}
          className={className}
          draw={children}
          step={step}
          footer={<ListLoadFooter state={footer} text={footerText} onLoadMore={() => model.loadMore()} />}
        />
      )
    return viewState === 'error' && <NetworkErrorView error={viewStateError} onRetry={retry} />
  }
  return (
    <PullToRefresh topColor={topColor} onRefresh={onRefresh}>
      {header}
      {content()}
    </PullToRefresh>
  )
}
