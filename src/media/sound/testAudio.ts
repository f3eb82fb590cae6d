import { vi } from 'vitest'

/** The browser's player, which unit tests lack. It tells of its changes as a phone's does. */
export class TestAudio {
  /** The one made last. */
  static player: TestAudio
  /** What the browser says instead of playing. */
  static refusal?: DOMException
  src = ''
  loop = false
  paused = true
  currentTime = 0
  duration = Number.NaN
  error = null
  onplay() {}
  onpause() {}
  ontimeupdate() {}
  onerror() {}

  constructor() {
    TestAudio.player = this
  }

  async play() {
    if (TestAudio.refusal) throw TestAudio.refusal
    this.paused = false
    this.onplay()
  }

  pause() {
    this.paused = true
    this.onpause()
  }

  removeAttribute() {
    this.src = ''
  }

  load() {}
}

vi.stubGlobal('Audio', TestAudio)
