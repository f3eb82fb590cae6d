import type { ReactNode } from 'react'
import type { BaseModel } from '../BaseModel'
import { useModel } from '../useModel'
import { EmptyView, LoadingView, NetworkErrorView } from './StateViews'

interface ViewStateBodyProps {
  model: BaseModel
  onRetry: () => void
  /** Shown above the body, whatever the state. */
  header?: ReactNode
  /** Takes the place of the standard empty view. */
  empty?: ReactNode
  children: () => ReactNode
}

/** The loading, error or empty view, or the page's own content, as the model's state says. */
export function ViewStateBody({ model, onRetry, header, empty, children }: ViewStateBodyProps) {
  const { viewState, viewStateError } = useModel(model)
  return (
    <>
      {header}
      {viewState === 'busy' && <LoadingView />}
      {viewState === 'error' && <NetworkErrorView error={viewStateError} onRetry={onRetry} />}
      {viewState === 'empty' && (empty ?? <EmptyView onRefresh={onRetry} />)}
      {viewState === 'idle' && children()}
    </>
  )
}
