import type { BaseModel } from '../ui/BaseModel'

const ATTEMPTS = 3
const PAUSE = 5_000

/** For what every page relies on: a back end in trouble is asked again a little later, but not for ever. */
export function tryLater(model: BaseModel, attempt: number, load: (attempt: number) => void) {
  if (attempt < ATTEMPTS) model.after(PAUSE, () => load(attempt + 1))
}
