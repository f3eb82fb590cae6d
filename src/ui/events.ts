/** An event is a small object; its class is its kind. */
type EventKind<T> = new (...args: never[]) => T

const subscribers = new Map<unknown, Set<(event: never) => void>>()

/** Delivers the event after the current work is done, in the order fired. Without a subscriber it is dropped. */
export function fireEvent(event: object) {
  queueMicrotask(() => {
    for (const react of [...(subscribers.get(event.constructor) ?? [])]) react(event as never)
  })
}

/** Calls `react` for every event of this kind. Inside a model use `model.on`, which ends with the model. */
export function onEvent<T>(kind: EventKind<T>, react: (event: T) => void): () => void {
  const ofKind = subscribers.get(kind) ?? new Set()
  subscribers.set(kind, ofKind)
  ofKind.add(react)
  return () => ofKind.delete(react)
}
