import { Listeners } from '../platform/Listeners'

/** An event is a small object; its class is its kind. */
type EventKind<T> = new (...args: never[]) => T

const subscribers = new Map<unknown, Listeners<never>>()

/** Delivers the event after the current work is done, in the order fired. Without a subscriber it is dropped. */
export function fireEvent(event: object) {
  queueMicrotask(() => subscribers.get(event.constructor)?.notify(event as never))
}

/** Calls `react` for every event of this kind. Inside a model use `model.on`, which ends with the model. */
export function onEvent<T>(kind: EventKind<T>, react: (event: T) => void): () => void {
  const ofKind = subscribers.get(kind) ?? new Listeners<never>()
  subscribers.set(kind, ofKind)
  return ofKind.subscribe(react)
}
