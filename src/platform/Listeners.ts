/** Everyone who wants to hear of something. A fault of one of them keeps nobody else from hearing it. */
export class Listeners<News = void> {
  private readonly listeners = new Set<(news: News) => void>()

  readonly subscribe = (listener: (news: News) => void): (() => void) => {
    this.listeners.add(listener)
    return () => this.listeners.delete(listener)
  }

  readonly notify = (news: News) => {
    for (const listener of [...this.listeners]) {
      try {
        listener(news)
      } catch (error) {
        reportError(error)
      }
    }
  }
}
