import { readBegunTexts, storeBegunTexts } from '../../navigation/begunTexts'

/** What was typed into a chat and not sent. It's there again when the chat is opened anew, or the app. */
export class Draft {
  private typed: string

  constructor(private readonly name: string) {
    this.typed = readBegunTexts(name)?.typed ?? ''
  }

  get text(): string {
    return this.typed
  }

  set text(typed: string) {
    this.typed = typed
    storeBegunTexts(this.name, typed.trim() ? { typed } : undefined)
  }
}
