/** Everyone who wants to hear that something has changed. */
export class Listeners {
  private readonly listeners = new Set<() => void>()

  readonly subscribe = (listener: () => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  readonly notify = () => {
    for (const listener of [...this.listeners]) listener()
  }
}
