import { vi } from 'vitest'

/** The browser's socket, which unit tests lack. What happens to it is up to the test. */
export class TestSocket {
  /** In the order in which they were made. */
  static made: TestSocket[] = []
  readonly sent: string[] = []
  isOpen = true
  onopen?: (() => void) | null
  onmessage?: ((event: { data: unknown }) => void) | null
  onclose?: (() => void) | null

  constructor(readonly address: URL) {
    TestSocket.made.push(this)
  }

  static get last(): TestSocket {
    return TestSocket.made.at(-1)!
  }

  send(text: string) {
    this.sent.push(text)
  }

  close() {
    this.isOpen = false
  }

  say(message: object | string) {
    this.onmessage?.({ data: typeof message === 'string' ? message : JSON.stringify(message) })
  }

  end() {
    this.isOpen = false
    this.onclose?.()
  }
}

vi.stubGlobal('WebSocket', TestSocket)
