/**
 * Troubles that can be switched on:
 * - `delay` answers after `delay` milliseconds, and lets the other troubles come after it
 * - `lost` breaks the connection, `unreadable` answers with a body that is no JSON
 * - `answer` gives this envelope instead of the usual one: code 401 ends the session, 405 freezes the account, 410
 *   blocks the content; with code 1 and `data` it stands for any other good answer
 * - `status` answers with that HTTP status
 */
export interface Fault {
  kind: 'delay' | 'lost' | 'unreadable' | 'answer' | 'status'
  /** Beginning of the paths that are hit, such as "user/"; empty for all. */
  path: string
  /** How many requests are still to be hit; null until it is switched off. */
  times: number | null
  delay?: number
  code?: number
  status?: number
  message?: string
  data?: unknown
}

export class Faults {
  private list: Fault[] = []

  add(fault: Fault): void {
    this.list.push(fault)
  }

  clear(): void {
    this.list = []
  }

  all(): readonly Fault[] {
    return this.list
  }

  /** What is in store for a request of this path. Counts it as hit. */
  take(path: string): { delay: number; trouble?: Fault } {
    const hits = this.list.filter((fault) => path.startsWith(fault.path))
    const delay = hits.find((fault) => fault.kind === 'delay')
    const trouble = hits.find((fault) => fault.kind !== 'delay')
    for (const fault of [delay, trouble]) {
      if (fault && fault.times !== null) fault.times -= 1
    }
    this.list = this.list.filter((fault) => fault.times !== 0)
    return { delay: delay?.delay ?? 0, trouble }
  }
}
