// Nothing uses this database yet. It is for tests, trainings and inhalations that pages look up on the phone itself.

import { type Database, ensureBreathTables, type SqlValue } from './tables'
import type { Answer, Statement } from './worker'

let opened: Promise<Database> | undefined

/**
 * Opens the phone's own database of breath records, with its tables in place. The browser allows one connection, so
 * everybody shares it until the app closes. It fails while another window of the app holds the database.
 */
export function openBreathDatabase(): Promise<Database> {
  opened ??= open().catch((error) => {
    opened = undefined
    throw error
  })
  return opened
}

async function open(): Promise<Database> {
  const worker = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' })
  const database = new WorkerDatabase(worker)
  try {
    await ensureBreathTables(database)
    return database
  } catch (error) {
    worker.terminate()
    throw error
  }
}

class WorkerDatabase implements Database {
  private readonly waiting = new Map<number, (answer: Answer) => void>()
  private lastId = 0

  constructor(private readonly worker: Worker) {
    worker.onmessage = ({ data }: MessageEvent<Answer>) => {
      this.waiting.get(data.id)?.(data)
      this.waiting.delete(data.id)
    }
    worker.onerror = ({ message }) => {
      for (const [id, settle] of this.waiting) settle({ id, error: message })
      this.waiting.clear()
    }
  }

  async query(sql: string, values: readonly SqlValue[] = []) {
    const id = ++this.lastId
    const answer = await new Promise<Answer>((resolve) => {
      this.waiting.set(id, resolve)
      this.worker.postMessage({ id, sql, values } satisfies Statement)
    })
    if ('error' in answer) throw new Error(answer.error)
    return answer.rows
  }
}
