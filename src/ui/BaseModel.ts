import { GivenUp } from '../platform/GivenUp'
import { Listeners } from '../platform/Listeners'
import { log } from '../platform/log'
import { UserError } from '../platform/UserError'
import { onEvent } from './events'
import { showToast } from './overlays/toast'

export type ViewState = 'idle' | 'busy' | 'empty' | 'error'

export interface ViewStateError {
  readonly errorType: 'defaultError' | 'networkTimeOutError'
  /** The text meant for the user. */
  readonly message: string
}

/**
 * What every page and every list is built on: state, behaviour, and a way to say "I changed".
 * What a model starts through its own methods, from `own` to `part`, ends when the model is disposed.
 */
export class BaseModel {
  viewState: ViewState = 'idle'
  viewStateError?: ViewStateError
  disposed = false
  /** Grows with each `notify`, so that a view can tell whether it is up to date. */
  version = 0

  private readonly changed = new Listeners()
  private readonly releases = new Set<() => void>()
  private readonly ending = new AbortController()

  /** Ends with the model. Requests take it along: what they would answer then concerns nobody any more. */
  readonly signal = this.ending.signal

  readonly subscribe = this.changed.subscribe

  notify() {
    if (this.disposed) return
    this.version++
    this.changed.notify()
  }

  setViewState(state: ViewState) {
    this.viewStateError = undefined
    this.viewState = state
    this.notify()
  }

  setIdle() {
    this.setViewState('idle')
  }

  setBusy() {
    this.setViewState('busy')
  }

  setEmpty() {
    this.setViewState('empty')
  }

  /** Another state than "error" is for a page that goes on showing what it has. */
  setError(error: unknown, state: ViewState = 'error') {
    log('failed', error)
    const { message, timedOut } = error instanceof UserError ? error : new UserError()
    this.viewState = state
    this.viewStateError = { errorType: timedOut ? 'networkTimeOutError' : 'defaultError', message }
    this.notify()
  }

  /** Busy as long as the work takes; then idle or, if it throws, in error. Answers whether it worked. */
  async busyWhile(work: () => Promise<unknown>): Promise<boolean> {
    this.setBusy()
    try {
      await work()
      this.setIdle()
      return true
    } catch (error) {
      if (error instanceof GivenUp) this.setIdle()
      else this.setError(error)
      return false
    }
  }

  private atWork = false

  /** Does what a tap asks for. Until that's done another tap does nothing, or it would open the same page once more. */
  protected async once(work: () => Promise<unknown>) {
    if (this.atWork) return
    this.atWork = true
    try {
      await work()
    } finally {
      this.atWork = false
    }
  }

  showErrorToast() {
    const error = this.viewStateError
    if (error) showToast(error.errorType === 'networkTimeOutError' ? '加载失败' : error.message)
  }

  /** Tells why the back end refuses. That the network is missing, the page says itself. */
  showRefusalToast() {
    if (!this.disposed && this.viewStateError?.errorType === 'defaultError') this.showErrorToast()
  }

  /** Runs `release` when the model is disposed, or earlier by the function it answers. */
  own(release: () => void): () => void {
    if (this.disposed) {
      release()
      return () => {}
    }
    const releaseOnce = () => {
      if (this.releases.delete(releaseOnce)) release()
    }
    this.releases.add(releaseOnce)
    return releaseOnce
  }

  after(milliseconds: number, run: () => void): () => void {
    const timer = setTimeout(() => {
      stop()
      run()
    }, milliseconds)
    const stop = this.own(() => clearTimeout(timer))
    return stop
  }

  every(milliseconds: number, run: () => void): () => void {
    const timer = setInterval(run, milliseconds)
    return this.own(() => clearInterval(timer))
  }

  /**
   * Tells how many seconds are left, now and then every second until it's 0. Clocks count: timers stand still while the
   * user is in another app. Of the two the faster one is right, for one can be set back and the other sleeps at times.
   */
  countDown(seconds: number, tell: (left: number) => void): () => void {
    const clocks = [Date, performance].map((clock) => ({ clock, start: clock.now() }))
    const stop = this.every(1000, () => {
      const passed = Math.max(...clocks.map(({ clock, start }) => clock.now() - start))
      const left = Math.max(0, Math.round(seconds - passed / 1000))
      if (left === 0) stop()
      tell(left)
    })
    tell(seconds)
    return stop
  }

  on<T>(kind: new (...args: never[]) => T, react: (event: T) => void): () => void {
    return this.own(onEvent(kind, react))
  }

  /** Reacts to every change of something else; without `react` it counts as a change of this model. */
  follow(source: Pick<BaseModel, 'subscribe'>, react = () => this.notify()): () => void {
    return this.own(source.subscribe(react))
  }

  /** Answers a model that belongs to this one, such as the list on a page, and disposes it together with this one. */
  part<M extends BaseModel>(model: M): M {
    model.own(this.own(() => model.dispose()))
    return model
  }

  dispose() {
    if (this.disposed) return
    this.disposed = true
    this.ending.abort(new GivenUp())
    for (const release of [...this.releases]) release()
  }
}
