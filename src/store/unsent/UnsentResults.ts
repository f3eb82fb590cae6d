import { type DBSchema, type IDBPDatabase, openDB } from 'idb'
import type { JsonObject } from '../../api'
import { sm4DecryptEcb, sm4EncryptEcb } from '../../api/sm4'
import { log } from '../../platform/log'
import { type CacheType, uploadRank } from './cacheTypes'

/** A result that the back end hasn't taken yet. */
export interface UnsentResult {
  /** Names this result and no other: keeping it again replaces it. */
  readonly id: string
  /** Whom it was measured from; 0 for nobody in particular. */
  readonly personId: number
  readonly type: CacheType
  /** When it was made, in Unix milliseconds. */
  readonly time: number
  /** The body of its request. */
  readonly body: JsonObject
}

export function unsentResult(type: CacheType, personId: number, body: JsonObject): UnsentResult {
  return { id: crypto.randomUUID(), personId, type, time: Date.now(), body }
}

/** The result as it lies on the phone. */
export interface KeptResult extends Omit<UnsentResult, 'body'> {
  /** The body's JSON text, encrypted. */
  readonly cacheData: string
  /** It can't be read or the back end won't have it. It stays on the phone but no longer asks to be uploaded. */
  readonly setAside?: boolean
}

export function readBody(kept: KeptResult): JsonObject {
  return JSON.parse(sm4DecryptEcb(kept.cacheData)) as JsonObject
}

interface Schema extends DBSchema {
  results: { key: string; value: KeptResult }
}

/**
 * The results that wait on the phone for a network. They outlive a restart; a copy in memory answers at once whether
 * there are any.
 */
export class UnsentResults {
  private readonly results = new Map<string, KeptResult>()
  private loaded?: Promise<void>

  /**
   * Reads what earlier runs of the app have kept, when somebody first wants to know: the app's start doesn't wait for it.
   * Until then the copy in memory is empty.
   */
  load(): Promise<void> {
    this.loaded ??= this.readStored().catch((error) => log('unsent results could not be read', error))
    return this.loaded
  }

  private async readStored() {
    const stored = await withDatabase((database) => database.getAll('results'))
    for (const kept of stored) this.results.set(kept.id, kept)
  }

  /** The person's unsent results in the order of their upload. */
  of(personId: number): KeptResult[] {
    return [...this.results.values()]
      .filter((kept) => kept.personId === personId && !kept.setAside)
      .sort((a, b) => uploadRank(a.type) - uploadRank(b.type) || a.time - b.time)
  }

  /** Settles when all of them are safely on the phone; when there is no room it fails and none is. */
  async keep(...results: UnsentResult[]) {
    await this.load()
    const entries = results.map(encrypted)
    await write(entries)
    for (const entry of entries) this.results.set(entry.id, entry)
    // Otherwise the browser may clear them when the phone runs short of room.
    void globalThis.navigator?.storage?.persist()
  }

  /** Keeps a result while it's being sent. It's offered only if the app is closed before `keep` or `remove`. */
  async secure(result: UnsentResult) {
    // A later reading would take it for one of an earlier run.
    await this.load()
    await write([encrypted(result)])
  }

  has(id: string): boolean {
    return this.results.has(id)
  }

  async setAside(kept: KeptResult) {
    const entry = { ...kept, setAside: true }
    this.results.set(entry.id, entry)
    await write([entry])
  }

  /** The back end has it now. */
  async remove(id: string) {
    this.results.delete(id)
    await withDatabase((database) => database.delete('results', id))
  }
}

function encrypted({ body, ...rest }: UnsentResult): KeptResult {
  return { ...rest, cacheData: sm4EncryptEcb(JSON.stringify(body)) }
}

function write(entries: readonly KeptResult[]) {
  return withDatabase(async (database) => {
    const transaction = database.transaction('results', 'readwrite', { durability: 'strict' })
    await Promise.all([...entries.map((entry) => transaction.store.put(entry)), transaction.done])
  })
}

export const unsentResults = new UnsentResults()

/** Opened for each use: a connection held open may be gone when a result has to be saved. */
async function withDatabase<T>(use: (database: IDBPDatabase<Schema>) => Promise<T>): Promise<T> {
  const database = await openDB<Schema>('unsent', 1, {
    upgrade: (created) => void created.createObjectStore('results', { keyPath: 'id' }),
  })
  try {
    return await use(database)
  } finally {
    database.close()
  }
}
