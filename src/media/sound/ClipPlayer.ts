import { log } from '../../platform/log'
import { BaseModel } from '../../ui/BaseModel'

/** Plays recordings from the network, one at a time. The phone can pause it too, for a call or by its own buttons. */
export class ClipPlayer extends BaseModel {
  /** The address of what was played last, unless it was stopped. */
  clip?: string
  state: 'paused' | 'playing' | 'failed' = 'paused'
  /** Whole seconds from the clip's beginning, and all that it has: 0 as long as that isn't known. */
  position = 0
  length = 0
  private element?: HTMLAudioElement

  /** Goes on where this clip was paused unless it's to begin anew, as any other clip does. */
  play(clip: string, { loop = false, anew = false } = {}) {
    const player = this.player()
    if (clip !== this.clip || this.state === 'failed') {
      player.src = clip
      this.position = this.length = 0
    } else if (anew) {
      // What has come of it needn't pass the network once more.
      player.currentTime = this.position = 0
    }
    player.loop = loop
    this.clip = clip
    this.state = 'playing'
    // The browser refuses sound before the first tap. A pause or another clip that comes first is no failure.
    player.play().catch((error) => error.name === 'AbortError' || this.fail(error))
    this.notify()
  }

  pause() {
    if (this.state !== 'playing') return
    this.state = 'paused'
    this.player().pause()
    this.notify()
  }

  /** Forgets the clip. The phone then takes its own buttons for it from the screen. */
  stop() {
    if (!this.clip) return
    this.clip = undefined
    this.state = 'paused'
    this.position = this.length = 0
    const player = this.player()
    player.pause()
    player.removeAttribute('src')
    player.load()
    this.notify()
  }

  private player(): HTMLAudioElement {
    if (this.element) return this.element
    const player = new Audio()
    player.onplay = player.onpause = () => this.followPhone(player.paused)
    player.ontimeupdate = player.ondurationchange = () => this.measure(player)
    player.onerror = () => this.fail(player.error)
    this.element = player
    return player
  }

  private followPhone(paused: boolean) {
    const state = paused ? 'paused' : 'playing'
    if (!this.clip || this.state === 'failed' || this.state === state) return
    this.state = state
    this.notify()
  }

  private measure({ currentTime, duration }: HTMLAudioElement) {
    const position = Math.floor(currentTime)
    const length = Number.isFinite(duration) ? Math.round(duration) : 0
    if (position === this.position && length === this.length) return
    this.position = position
    this.length = length
    this.notify()
  }

  private fail(error: unknown) {
    if (!this.clip) return
    log('clip not played', error)
    this.state = 'failed'
    this.notify()
  }
}
