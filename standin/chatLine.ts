import type { IncomingMessage } from 'node:http'
import type { Duplex } from 'node:stream'
import { type RawData, type WebSocket, WebSocketServer } from 'ws'
import {
  type ChatEntry,
  type Consultation,
  chatListeners,
  consultationOf,
  patientSays,
} from './care/consultations'
import type { Faults } from './faults'
import { type Fields, text, wholeNumber } from './fields'
import type { State, User } from './state'

const path = '/websocket'

/** What a socket needs of the HTTP server whose port it shares. */
export interface UpgradingServer {
  on(event: 'upgrade', upgrade: (request: IncomingMessage, socket: Duplex, head: Buffer) => void): unknown
}

/** The socket on which patients talk with their doctors. Troubles hit its path as they hit those of requests. */
export class ChatLine {
  private readonly sockets = new WebSocketServer({ noServer: true })
  private readonly users = new Map<WebSocket, User>()

  constructor(
    private readonly state: () => State,
    private readonly faults: Faults,
  ) {
    chatListeners.add((consultation, entry) => this.tell(consultation, entry))
  }

  /** Stands on the server's port beside whatever else has sockets there. */
  listenOn(server: UpgradingServer): void {
    server.on('upgrade', (request, socket, head) => {
      if (request.url !== path) return
      const { trouble } = this.faults.take(path)
      if (trouble && trouble.kind !== 'answer') return socket.destroy()
      this.sockets.handleUpgrade(request, socket, head, (connection) => {
        connection.on('message', (data) => this.receive(connection, data, !trouble))
        connection.on('close', () => this.users.delete(connection))
      })
    })
  }

  /** Breaks every connection, as a phone that loses its network does. */
  cut(): void {
    for (const connection of this.sockets.clients) connection.terminate()
  }

  private receive(connection: WebSocket, data: RawData, isWell: boolean): void {
    const message = readFrame(data)
    if (message.control_id === 4) {
      const user = isWell && this.loggedIn(wholeNumber(message.userid))
      if (user) this.users.set(connection, user)
      connection.send(JSON.stringify({ control_id: 4, ret: user ? 0 : 1, msg: user ? 'ok' : 'refused' }))
      return
    }
    const user = this.users.get(connection)
    const consultation = user && consultationOf(this.state(), user, message.session_id)
    const kind = wholeNumber(message.type)
    if (consultation?.state !== '2' || !isSendable(kind)) return
    const { content, md5, attribute, opath } = message
    patientSays(this.state(), consultation, {
      kind,
      content: text(content),
      md5: text(md5),
      attribute: text(attribute),
      opath: text(opath),
    })
  }

  /** The id alone is no proof, but it must at least be that of somebody with a session. */
  private loggedIn(id: number): User | undefined {
    return [...this.state().sessions.values()].find(({ user }) => user.id === id)?.user
  }

  /** Recordings and videos travel whole. The sender isn't told. */
  private tell(consultation: Consultation, { from, kind, content, md5 }: ChatEntry): void {
    if (from === consultation.user.id) return
    const file = kind === 3 || kind === 4 ? this.state().files.get(content) : undefined
    const message = {
      control_id: 2,
      type: kind,
      md5: md5 ?? '',
      session_id: consultation.orderNo,
      content: file ? Buffer.from(file.bytes).toString('base64') : content,
      sender_id: String(from),
      receiver_id: String(consultation.user.id),
    }
    for (const [connection, user] of this.users) {
      if (user === consultation.user) connection.send(JSON.stringify(message))
    }
  }
}

const isSendable = (kind: number): kind is 1 | 2 | 3 | 4 | 6 => [1, 2, 3, 4, 6].includes(kind)

/** Whatever anybody sends must not end the server. */
function readFrame(data: RawData): Fields {
  try {
    return Object(JSON.parse(String(data)))
  } catch {
    return {}
  }
}
