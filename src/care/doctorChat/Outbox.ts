import type { JsonObject } from '../../api'
import { readUserId } from '../../api/identity'
import { keptFiles } from '../../platform/files/keptFiles'
import { userShelf } from '../../platform/files/userShelves'
import { Listeners } from '../../platform/Listeners'
import { log } from '../../platform/log'
import { LogoutEvent } from '../../session/events'
import { onEvent } from '../../ui/events'
import type { ChatRecord, Talk, TalkEntry } from './Talk'
import { findTalkFile } from './TalkFiles'

/** How long the back end may take until its history holds a message, in milliseconds. */
const PATIENCE = 10_000
/** No phone waits longer before it tries again to get something through, nor goes on for longer once the app is closed. */
const LONGEST_PAUSE = 120_000

/**
 * Until when something that the line took may still arrive, once the back end is heard again: the phone tries again after ever
 * longer pauses, at the latest when the network has been back for as long as it was gone.
 */
const arrivesUntil = (sent: number, heard: number) => heard + Math.min(heard - sent, LONGEST_PAUSE) + PATIENCE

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
  /** What the history lacks after that is lost. Not known as long as the network may be gone. */
  due?: number
  hasFailed?: boolean
}

const unsent = { sent: undefined, due: undefined, hasFailed: true }

const shelf = keptFiles(userShelf('doctorOutboxes'))

/** As the phone keeps it. A file lies with the others of the talk. */
interface Kept {
  list: (Omit<Outgoing, 'file'> & { fileName?: string })[]
  known: string[]
}

/**
 * Keeps what hasn't reached the doctor of one consultation, also while its page is closed. It outlives the app too, and then
 * goes out only when the user says so.
 */
export class Outbox {
  list: readonly Outgoing[] = []
  /** Tell whichever page of the talk is open that a message is ready for the line, or that its file can't get into the store. */
  readonly prepared = new Listeners()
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
    const restored = await Promise.all(list.map((message) => this.restoreOne(message)))
    this.list = [...restored.flat(), ...this.list]
    for (const id of known) this.known.add(id)
  }

  private async restoreOne({ fileName, ...message }: Kept['list'][number]): Promise<Outgoing[]> {
    // The phone goes on with what the line took right before the app was closed.
    const state = message.sent ? { due: message.sent + LONGEST_PAUSE } : unsent
    const restored = { ...message, ...state }
    if (fileName === undefined) return [restored]
    const file = message.md5 && (await findTalkFile(message.md5))
    // A full phone keeps none, nor does an app that's closed at once.
    return file ? [{ ...restored, file: new File([file], fileName, { type: file.type }) }] : []
  }

  /** Also for what has become of a message that stays in the list. */
  change(list = this.list) {
    this.list = list
    this.keeping = this.keeping.then(() => {
      const kept: Kept = {
        list: this.list.map(({ file, ...message }) => ({ ...message, fileName: file?.name })),
        known: [...this.known],
      }
      return shelf.keep(this.address, new Blob([JSON.stringify(kept)]))
    })
  }

  add(message: NewMessage): Outgoing {
    const added = { ...message, id: `own-${crypto.randomUUID()}`, time: Date.now() }
    this.change([...this.list, added])
    return added
  }

  /** The socket has taken it. */
  markSent(message: Outgoing) {
    message.sent = Date.now()
    this.change()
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
    for (const entry of entries) {
      const { id } = entry
      if (this.known.has(id)) continue
      this.known.add(id)
      if (entry.sender !== userId) continue
      const equal = this.list.filter((message) => isEqual(message, entry))
      // Who sees that a text wasn't sent may type it anew.
      const arrived = equal.find(({ sent }) => sent) ?? equal[0]
      if (!arrived) continue
      this.earlierIds.set(id, arrived.id)
      this.change(this.list.filter((message) => message !== arrived))
    }
    const underWay = this.list.filter(({ sent = Infinity }) => sent <= asked)
    // What was said later waits for what was said first.
    const first = Math.min(...underWay.map(({ sent = Infinity }) => sent))
    for (const message of underWay) message.due ??= arrivesUntil(first, Date.now())
    const lost = underWay.filter(({ due = Infinity }) => asked > due)
    if (!lost.length) return false
    for (const message of lost) Object.assign(message, unsent)
    this.change()
    return true
  }

  /** What the line was given has arrived by now, or never will. */
  lineEnded() {
    for (const message of this.list) if (message.sent) message.due ??= Date.now() + PATIENCE
  }
}

function isEqual({ kind, content, md5, hasFailed }: Outgoing, entry: TalkEntry): boolean {
  if (kind !== entry.kind) return false
  // Another window may have been at it, or the app right before it was closed: this one doesn't know the key then.
  const isSameFile = !!hasFailed && !!md5 && md5 === entry.md5
  return isSameFile || content?.trim() === entry.content.trim()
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
