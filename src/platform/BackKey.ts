/**
 * The browser's history mirrors how many layers the app has open, so that the back key, the back gesture and the
 * browser's button all arrive here as one question: "back?".
 *
 * Entries carry nothing but their depth, and are used again rather than added anew: Chrome's back key passes over
 * entries that were added without a tap.
 */
export class BackKey {
  private depth: number
  private highest: number
  private wanted = 0
  /** The move under way, whose end is no press of the back key. */
  private move?: NavigationResult
  private scheduled = false

  constructor(private readonly onBack: () => void) {
    // After a reload the history still holds the entries of the run before.
    this.depth = depthOf(history.state)
    this.highest = this.depth
    if (history.state === null) history.replaceState({ depth: 0 }, '')
    window.addEventListener('popstate', (event) => this.moved(depthOf(event.state)))
  }

  /** Layers closed and opened in one go cancel out before the history hears of them. */
  setDepth(depth: number) {
    this.wanted = depth
    if (this.scheduled) return
    this.scheduled = true
    queueMicrotask(() => {
      this.scheduled = false
      this.settle()
    })
  }

  private settle() {
    if (this.move || this.depth === this.wanted) return
    const reachable = Math.min(this.wanted, this.highest)
    if (reachable !== this.depth) {
      this.go(reachable - this.depth)
      return
    }
    while (this.depth < this.wanted) history.pushState({ depth: ++this.depth }, '')
    this.highest = this.depth
  }

  private moved(depth: number) {
    // The first entry may still carry the link that the app was opened with: loaded anew there, it would open that again.
    if (location.search) history.replaceState(history.state, '', location.pathname)
    const wentBack = !this.move && depth < this.depth
    this.move = undefined
    this.depth = depth
    if (wentBack) this.onBack()
    this.settle()
  }

  /** Passes over the entries that a web page in a frame has added: `history.go` would stop at them. */
  private go(steps: number) {
    const { currentEntry } = navigation
    const target = navigation.entries()[(currentEntry?.index ?? 0) + steps]
    if (!target) return
    const move = navigation.traverseTo(target.key)
    this.move = move
    // The browser refuses while the app is being loaded anew, and where the user goes elsewhere at the same moment. By then
    // another move may be under way.
    Promise.all([move.committed, move.finished]).catch(() => {
      if (this.move === move) this.move = undefined
    })
  }
}

function depthOf(state: unknown): number {
  const depth = (state as { depth?: unknown } | null)?.depth
  return typeof depth === 'number' ? depth : 0
}
