import { randomUUID } from 'node:crypto'
import type { Fields } from './fields'
import type { BreathReport } from './health/reports'
import type { Case } from './otherSide'
import type { Payment } from './payments'

/** An account. `profile` is what "user/getuserinfo" shows of it, under the app's own keys. */
export interface User {
  id: number
  phone: string
  password: string
  cancelling: boolean
  profile: Fields
}

/** Somebody whose breath is measured; `id` is the "jzrid" of requests. Each value has the type the app reads. */
export interface Person {
  id: number
  user_id: number
  name: string
  sex: number
  age: number
  birthday: string
  height: number
  weight: number
  default: number
  /** Whether the person takes part in a rehabilitation project. */
  inProject: boolean
  /** Whether the person keeps an asthma diary with a doctor. */
  asthma: boolean
  [key: string]: unknown
}

/** A login. Renewed tokens stay good until it ends, since requests with the older one may be under way. */
export interface Session {
  user: User
  requests: number
}

/** What one request looked like, for tests and curious people. Secrets are masked. */
export interface SeenRequest {
  method: string
  path: string
  data: Fields
}

export interface StoredFile {
  type: string
  bytes: Uint8Array<ArrayBuffer>
}

/** What several groups of paths share. What only one group needs, its module keeps for itself. */
export interface State {
  users: User[]
  persons: Person[]
  sessions: Map<string, Session>
  smsCodes: Map<string, string>
  /** In the order in which they came. */
  reports: BreathReport[]
  /** Uploaded pictures and recordings, by their path below the image host. */
  files: Map<string, StoredFile>
  /** Lets its bearer put media into the object store. */
  uploadToken: string
  requests: SeenRequest[]
  payments: Map<string, Payment>
  /** Who waits for a doctor or an adviser. */
  cases: Case[]
  /** Whether these act by themselves after a while. */
  actAlone: boolean
  /** Prints a line in the terminal. */
  print: (line: string) => void
  nextId: () => number
}

export function createState(print: State['print']): State {
  let lastId = 10_000
  return {
    users: [],
    persons: [],
    sessions: new Map(),
    smsCodes: new Map(),
    reports: [],
    files: new Map(),
    uploadToken: randomUUID(),
    requests: [],
    payments: new Map(),
    cases: [],
    actAlone: false,
    print,
    nextId: () => ++lastId,
  }
}
