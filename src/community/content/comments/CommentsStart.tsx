import { useLayoutEffect, useRef } from 'react'
import { useModel } from '../../../ui/useModel'
import type { CommentsModel } from './CommentsModel'
import { type CommentPlace, commentPlace } from './places'

/** Stands above the comments on a page that was opened for them, and brings them into view once they have loaded. */
export function CommentsStart({ model, place }: { model: CommentsModel; place: CommentPlace }) {
  const { timesLoaded } = useModel(model)
  const loads = commentPlace(place).returnsToComments ? timesLoaded : Math.min(timesLoaded, 1)
  const start = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    if (loads > 0) start.current!.scrollIntoView()
  }, [loads])
  return <div ref={start} />
}
