import { type ReactNode, useDeferredValue, useLayoutEffect, useRef } from 'react'
import { useModel } from '../../ui/useModel'
import type { CommentsModel } from './CommentsModel'

interface CommentsStartProps {
  model: CommentsModel
  /** The page was opened for its comments. */
  atComments?: boolean
  children: ReactNode
}

/** What such a page brings into view once the comments have loaded. */
export function CommentsStart({ model, atComments, children }: CommentsStartProps) {
  const { place, timesLoaded } = useModel(model)
  const loads = place.returnsToComments ? timesLoaded : Math.min(timesLoaded, 1)
  // The comments are drawn a little later than what surrounds them.
  const drawn = useDeferredValue(loads, 0)
  const start = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    if (atComments && drawn > 0) start.current!.scrollIntoView()
  }, [atComments, drawn])
  return <div ref={start}>{children}</div>
}
