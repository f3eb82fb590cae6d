import type { ReactNode } from 'react'
import { EmptyView, LoadingView, NetworkErrorView } from '../states/StateViews'
import { useModel } from '../useModel'
import { ListLoadFooter } from './ListLoadFooter'
import type { PagedListModel } from './PagedListModel'
import { PullToRefresh } from './PullToRefresh'

interface PagedListProps<T> {
  model: PagedListModel<T>
  /** Stays above the list: search fields, filters. */
  header?: ReactNode
  /** Takes the place of the standard empty view. */
  empty?: ReactNode
  emptyText?: string
  footerText?: string
  children: (items: readonly T[]) => ReactNode
}

/** A list with its states, pulled down to refresh, going on by itself at its end. */
export function PagedList<T>({ model, header, empty, emptyText, footerText, children }: PagedListProps<T>) {
  useModel(model)
  const retry = () => model.initData()
  const content = () => {
    if (model.viewState === 'busy') return <LoadingView />
    if (model.viewState === 'error' && model.items.length === 0)
      return <NetworkErrorView error={model.viewStateError} onRetry={retry} />
    if (model.viewState === 'empty') return empty ?? <EmptyView message={emptyText} onRefresh={retry} />
    return (
      <PullToRefresh onRefresh={() => model.refresh()}>
        {children(model.items)}
        <ListLoadFooter state={model.footer} text={footerText} onLoadMore={() => model.loadMore()} />
      </PullToRefresh>
    )
  }
  return (
    <>
      {header}
      {content()}
    </>
  )
}
