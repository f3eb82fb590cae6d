import { begunTextsOf, readBegunTexts } from '../../navigation/begunTexts'

/** What was typed into a chat and not sent. It's there again when the chat is opened anew, or the app. */
export class Draft {
  private typed: string
  /** Of a text that went out right before the app was closed or the session ended: the newest message from before it. */
  readonly sentAfter?: number
  private readonly store: (texts?: object) => void

  constructor(name: string) {
    const kept = readBegunTexts<{ typed?: string; sentAfter?: number }>(name)
    this.typed = kept?.typed ?? ''
    this.sentAfter = kept?.sentAfter
    this.store = begunTextsOf(name)
  }

  get text(): string {
    return this.typed
  }

  set text(typed: string) {
    this.typed = typed
    this.store(typed.trim() ? { typed } : undefined)
  }

  /** It's sent after the message with this id. That is kept before an answer can come, for a logout takes all that is kept. */
  goesOut(sentAfter: number) {
    this.store({ typed: this.typed, sentAfter })
  }
}
