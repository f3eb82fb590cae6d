import { asObject, type JsonObject } from '../../api'
import { readUserId } from '../../api/identity'
import { config } from '../../platform/config'
import { log } from '../../platform/log'

const PAUSE = 3_000
/** How long a connection may take to be made. The browser itself would wait for minutes. */
const PATIENCE = 15_000
/** How many connections in a row may fail or be refused. */
const MOST_ATTEMPTS = 60

interface SocketListener {
  /** A new connection is there and can be talked through. */
  connected(): void
  /** The server tells of a message. What can't be read of it is missing. */
  received(message: JsonObject): void
  /** The connection has ended, or none could be made. */
  lost(wasConnected: boolean): void
}

/** The line to the doctors, which is made again and again until it's closed. */
export class ChatSocket {
  status: 'connecting' | 'connected' | 'failed' | 'closed' = 'closed'
  private connection?: WebSocket
  private attempts = 0
  private timer?: ReturnType<typeof setTimeout>

  constructor(private readonly listener: SocketListener) {}

  /** Makes a new connection in place of the one there is. */
  connect() {
    this.close()
    this.status = 'connecting'
    const connection = new WebSocket(socketAddress())
    this.timer = setTimeout(() => this.fail(), PATIENCE)
    connection.onopen = () => {
      clearTimeout(this.timer)
      this.status = 'connected'
      this.send({ control_id: 4, userid: readUserId() })
      this.listener.connected()
    }
    connection.onmessage = ({ data }) => this.receive(data)
    // An error comes right before it.
    connection.onclose = () => this.fail()
    this.connection = connection
  }

  /** For a user who comes back: without a word the phone may have cut the line that there was. */
  renew() {
    this.attempts = 0
    this.connect()
  }

  /** For a user who has something to say: that needs no pause, and is worth as many attempts as at first. */
  ensureConnected() {
    if (this.status === 'failed') this.renew()
  }

  /** Answers whether there is a connection to take it. */
  send(message: JsonObject): boolean {
    if (this.status !== 'connected') return false
    this.connection!.send(JSON.stringify(message))
    return true
  }

  close() {
    clearTimeout(this.timer)
    this.status = 'closed'
    if (!this.connection) return
    const { connection } = this
    this.connection = undefined
    connection.onopen = connection.onmessage = connection.onclose = null
    connection.close()
  }

  private receive(data: unknown) {
    const message = readFrame(data)
    // Only what the server says of the line itself has just three keys.
    if (Object.keys(message).length !== 3) return this.listener.received(message)
    if (message.ret === 0) this.attempts = 0
    else this.fail()
  }

  private fail() {
    const wasConnected = this.status === 'connected'
    this.close()
    this.status = 'failed'
    if (this.attempts < MOST_ATTEMPTS) {
      this.attempts++
      this.timer = setTimeout(() => this.connect(), PAUSE)
    } else {
      log('the chat is given up after too many attempts')
    }
    this.listener.lost(wasConnected)
  }
}

/** Another host is named with "wss:"; the app's own is spoken to as safely as the page came. */
function socketAddress(): URL {
  const address = new URL(config.chatSocketUrl, location.href)
  address.protocol = address.protocol.replace('http', 'ws')
  return address
}

function readFrame(data: unknown): JsonObject {
  try {
    return asObject(JSON.parse(String(data))) ?? {}
  } catch {
    // The error would quote what was said.
    log('unreadable chat message')
    return {}
  }
}
