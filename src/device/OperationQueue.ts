/** Runs the operations of one connection one after the other: neither browsers nor trainers stand overlapping ones. */
export class OperationQueue {
  closed = false
  private last: Promise<unknown> = Promise.resolve()

  /** Answers what the operation does. One that the connection no longer lived to see is left out. */
  add<T>(operation: () => Promise<T>): Promise<T | undefined> {
    const run = this.last.then(() => (this.closed ? undefined : operation()))
    this.last = run.catch(() => {})
    return run
  }

  /** The connection is gone, and what still waits with it. */
  close() {
    this.closed = true
  }
}
