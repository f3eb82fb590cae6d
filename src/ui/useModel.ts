import { useCallback, useSyncExternalStore } from 'react'
import type { BaseModel } from './BaseModel'

/** Redraws the component whenever the model notifies. The model is made and disposed elsewhere. */
export function useModel<M extends BaseModel>(model: M): M {
  useSyncExternalStore(model.subscribe, () => model.version)
  return model
}

/** The same for a model that changes faster than the screen: redraws once a frame at most. */
export function useModelByFrame<M extends BaseModel>(model: M): M {
  const subscribe = useCallback(
    (redraw: () => void) => {
      let frame = 0
      const stop = model.subscribe(() => {
        frame ||= requestAnimationFrame(() => {
          frame = 0
          redraw()
        })
      })
      return () => {
        stop()
        cancelAnimationFrame(frame)
      }
    },
    [model],
  )
  useSyncExternalStore(subscribe, () => model.version)
  return model
}
