import { useSyncExternalStore } from 'react'
import type { BaseModel } from './BaseModel'

/** Redraws the component whenever the model notifies. The model is made and disposed elsewhere. */
export function useModel<M extends BaseModel>(model: M): M {
  useSyncExternalStore(model.subscribe, () => model.version)
  return model
}
