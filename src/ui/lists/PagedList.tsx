import { cloneElement, type ReactElement, type ReactNode, useDeferredValue, useMemo, useState } from 'react'
import { EmptyView, LoadingView, NetworkErrorView } from '../states/StateViews'
import { useModel } from '../useModel'
import { ListLoadFooter } from './ListLoadFooter'
import type { PagedListModel } from './PagedListModel'
import { PullToRefresh } from './PullToRefresh'
import { whenNear } from './whenNear'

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
  children,
}: PagedListProps<T>) {
  const { items, viewState, viewStateError, footer } = useModel(model)
  const retry = () => model.initData()
  const content = () => {
    if (viewState === 'busy') return <LoadingView />
    if (viewState === 'empty') return empty ?? <EmptyView message={emptyText} onRefresh={retry} />
    if (items.length > 0)
      return (
        <Items
          items={items}
          className={className}
          draw={children}
          footer={<ListLoadFooter state={footer} text={footerText} onLoadMore={() => model.loadMore()} />}
        />
      )
    return viewState === 'error' && <NetworkErrorView error={viewStateError} onRetry={retry} />
  }
  return (
    <PullToRefresh onRefresh={() => model.refresh()}>
      {header}
      {content()}
    </PullToRefresh>
  )
}

const STEP = 20

interface ItemsProps<T> {
  items: readonly T[]
  className?: string
  draw: (item: T) => ReactElement
  footer: ReactNode
}

/** Draws as many items as the user has come near to. */
function Items<T extends object>({ items, className, draw, footer }: ItemsProps<T>) {
  const [room, setRoom] = useState(STEP)
  // A page that draws itself anew, as for each letter typed, doesn't wait for all its rows.
  const drawLater = useDeferredValue(draw)
  const elementOf = useMemo(() => rememberElements(drawLater), [drawLater])
  return (
    <>
      <ul className={className}>{withOwnKeys(items.slice(0, room).map(elementOf))}</ul>
      {room < items.length ? <div ref={whenNear(() => setRoom(room + STEP), '200%')} /> : footer}
    </>
  )
}

/** The same item gets the same element, by which React knows that its row can stay as it is. */
function rememberElements<T extends object>(draw: (item: T) => ReactElement) {
  const elements = new WeakMap<T, ReactElement>()
  return (item: T) => {
    const element = elements.get(item) ?? draw(item)
    elements.set(item, element)
    return element
  }
}

/**
 * What is added while somebody reads moves others to the next page, so that they come twice. React would leave such
 * twins standing when the list changes.
 */
export function withOwnKeys(elements: readonly ReactElement[]): ReactElement[] {
  const keys = new Set<ReactElement['key']>()
  return elements.map((element, at) => {
    if (keys.has(element.key)) return cloneElement(element, { key: `${element.key} ${at}` })
    keys.add(element.key)
    return element
  })
}
