import { begunTextsOf, readBegunTexts } from '../../navigation/begunTexts'

/** What was typed into a chat and not sent. It's there again when the chat is opened anew, or the app. */
export class Draft {
  private typed: string
  private readonly store: (texts?: object) => void

  constructor(name: string) {
    this.typed = readBegunTexts(name)?.typed ?? ''
    this.store = begunTextsOf(name)
  }

  get text(): string {
    return this.typed
  }

  set text(typed: string) {
    this.typed = typed
    this.store(typed.trim() ? { typed } : undefined)
  }
}
