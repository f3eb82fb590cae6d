import type { JsonObject } from '../../api'
import { readUserId } from '../../api/identity'
import { keptFiles } from '../../platform/files/keptFiles'
import { userShelf } from '../../platform/files/userShelves'
import { log } from '../../platform/log'
import { LogoutEvent } from '../../session/events'
import { onEvent } from '../../ui/events'
import type { ChatRecord, Talk } from './Talk'

/** How long the back end may take until its history holds a message, in milliseconds. */
const PATIENCE = 10_000

/** What the user says: a text, a test by its group key, or a file. */
export interface NewMessage {
  readonly kind: number
  readonly content?: string
  readonly file?: File
  /** Of a voice message. */
  readonly seconds?: number
}

/** The same from when they say it until a loaded history holds it. */
export interface Outgoing extends NewMessage {
  readonly id: string
  /** When the user said it, in milliseconds since 1970. */
  readonly time: number
  /** Of a file its key in the store, once it's there. */
  content?: string
  /** Of the file. */
  md5?: string
  /** When the socket took it. */
  sent?: number
  hasFailed?: boolean
}

const shelf = keptFiles(userShelf('doctorOutboxes'))

/** As the phone keeps it. */
interface Kept {
  list: Outgoing[]
  known: string[]
}

/**
 * Keeps what hasn't reached the doctor of one consultation, also while its page is closed. But for files that outlives the app
 * too, and then goes out only when the user says so.
 */
export class Outbox {
  list: readonly Outgoing[] = []
  /** What earlier histories held: an equal message among them is another one. */
  private readonly known = new Set<string>()
  /** By the id that a message got from the back end: the one that it had here. */
  private readonly earlierIds = new Map<string, string>()
  private readonly address: string
  /** What was kept is read first, and then one state written after the other. */
  private keeping: Promise<void>

  constructor(orderNo: string) {
    this.address = `/outbox/${encodeURIComponent(orderNo)}`
    this.keeping = this.restore().catch((error) => log('unsent messages are unreadable', error))
  }

  private async restore() {
    const kept = await shelf.find(this.address)
    if (!kept) return
    const { list, known }: Kept = JSON.parse(await kept.text())
    const unsent = list.map((message) => ({ ...message, sent: undefined, hasFailed: true }))
    this.list = [...unsent, ...this.list]
    for (const id of known) this.known.add(id)
  }

  private change(list: readonly Outgoing[]) {
    this.list = list
    this.keeping = this.keeping.then(() => {
      const kept: Kept = { list: this.list.filter(({ file }) => !file), known: [...this.known] }
      return shelf.keep(this.address, new Blob([JSON.stringify(kept)]))
    })
  }

  add(message: NewMessage): Outgoing {
    const added = { ...message, id: `own-${crypto.randomUUID()}`, time: Date.now() }
    this.change([...this.list, added])
    return added
  }

  /** What the socket still has to take, as soon as it can. */
  get waiting() {
    return this.list.filter(({ content, sent, hasFailed }) => content !== undefined && !sent && !hasFailed)
  }

  /** Whether something may have reached the doctor, or not. */
  get isUncertain(): boolean {
    return this.list.some(({ sent }) => sent)
  }

  idOf(entryId: string): string {
    return this.earlierIds.get(entryId) ?? entryId
  }

  /** Lets go of what the history holds by now. Answers whether something is missing there for too long. */
  async compare({ entries, asked }: Talk): Promise<boolean> {
    await this.keeping
    const userId = String(readUserId())
    for (const { id, kind, content, sender } of entries) {
      if (this.known.has(id)) continue
      this.known.add(id)
      const arrived =
        sender === userId &&
        this.list.find((message) => message.kind === kind && message.content?.trim() === content.trim())
      if (!arrived) continue
      this.earlierIds.set(id, arrived.id)
      this.change(this.list.filter((message) => message !== arrived))
    }
    const lost = this.list.filter(({ sent }) => sent && asked - sent > PATIENCE)
    for (const message of lost) Object.assign(message, { sent: undefined, hasFailed: true })
    return lost.length > 0
  }
}

const outboxes = new Map<string, Outbox>()

// The next user of the phone must find nothing of it.
onEvent(LogoutEvent, () => {
  // A file may still be on its way into the store.
  for (const outbox of outboxes.values()) outbox.list = []
  outboxes.clear()
})

export function outboxOf(orderNo: string): Outbox {
  const outbox = outboxes.get(orderNo) ?? new Outbox(orderNo)
  outboxes.set(orderNo, outbox)
  return outbox
}

/** What the socket takes. The server reads the keys by their names, and the other side's app in this order. */
export function envelopeOf(message: Outgoing, { chatid, doctorsid }: ChatRecord): JsonObject {
  const { kind: type, content, file, md5, seconds } = message
  const sender_id = String(readUserId())
  if (!file) {
    return { control_id: 2, type, md5: '', session_id: chatid, content, sender_id, receiver_id: doctorsid }
  }
  return {
    type,
    control_id: 2,
    md5,
    session_id: chatid,
    sender_id,
    receiver_id: doctorsid,
    attribute: seconds ?? null,
    opath: file.name,
    content,
  }
}
