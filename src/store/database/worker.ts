/// <reference lib="webworker" />
import sqlite3InitModule from '@sqlite.org/sqlite-wasm'
import type { SqlValue } from './tables'

declare const self: DedicatedWorkerGlobalScope

export interface Statement {
  readonly id: number
  readonly sql: string
  readonly values: readonly SqlValue[]
}

export type Answer = { readonly id: number } & (
  | { readonly rows: Record<string, SqlValue>[] }
  | { readonly error: string }
)

const database = open()

/** The browser's private file system is open to workers only, and to one of them at a time. */
async function open() {
  const sqlite = await sqlite3InitModule()
  const files = await sqlite.installOpfsSAHPoolVfs({ name: 'records' })
  return new files.OpfsSAHPoolDb('/qzv.db')
}

self.onmessage = async ({ data: { id, sql, values } }: MessageEvent<Statement>) => {
  const answer = (message: Answer) => self.postMessage(message)
  try {
    const bind = values.length ? values : undefined
    const rows = (await database).exec({ sql, bind, rowMode: 'object', returnValue: 'resultRows' })
    answer({ id, rows: rows as Record<string, SqlValue>[] })
  } catch (error) {
    answer({ id, error: String(error) })
  }
}
