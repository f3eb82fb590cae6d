import { type ComponentType, createElement } from 'react'

/** A model together with what shows it. */
export interface Shown<M> {
  readonly model: M
  readonly View: ComponentType
}

export function shown<M>(model: M, View: ComponentType<{ model: M }>): Shown<M> {
  return { model, View: () => createElement(View, { model }) }
}
