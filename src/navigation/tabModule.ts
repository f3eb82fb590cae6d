import type { ComponentType } from 'react'
import type { BaseModel } from '../ui/BaseModel'
import { type Shown, shown } from '../ui/shown'

/** The model of a home shell's tab lives as long as the shell; `start` runs when the tab is first shown. */
export interface TabModel extends BaseModel {
  start(): void
}

/** Ties a tab's view to its model; a tab's file exports this by default. */
export function tabModule<M extends TabModel>(
  Model: new () => M,
  View: ComponentType<{ model: M }>,
): () => Shown<M> {
  return () => shown(new Model(), View)
}
