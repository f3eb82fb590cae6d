import { log } from '../../../platform/log'
import { pause } from '../../../platform/pause'
import { BaseModel } from '../../../ui/BaseModel'
import { fetchPlanVideos, fetchVideo, findVideo } from '../planVideos'

/** Nobody waits longer for a slow network to tell the video's size. */
const PATIENCE = 5000

/** The video of an exercise: how it comes to the phone, and how it plays. */
export class ExerciseVideo extends BaseModel {
  state: 'loading' | 'ready' | 'failed' = 'loading'
  /** How much of it has come. */
  percent = 0
  /** What the player plays. */
  source = ''
  isPlaying = false
  /** In seconds. At its end the video is rewound, but this stays. */
  position = 0
  duration = 0

  private player?: HTMLVideoElement
  private size?: number
  private readonly sizeAsked = this.findSize()

  /** Told when the video begins to move, and when it stands still for whatever reason. */
  constructor(
    private readonly address: string,
    private readonly onMoving: (isMoving: boolean) => void,
  ) {
    super()
  }

  /** The phone couldn't keep it, so it's played from where it lies. */
  get needsNetwork(): boolean {
    return this.state === 'ready' && this.source === this.address
  }

  private async findSize() {
    try {
      const videos = await fetchPlanVideos('', this.signal)
      this.size = videos.find(({ url }) => url === this.address)?.videoSize
    } catch (error) {
      log('size of the video is unknown', error)
    }
  }

  async load() {
    if (await findVideo(this.address)) await Promise.race([this.sizeAsked, pause(PATIENCE)])
    const kept = await findVideo(this.address, this.size)
    if (kept) this.showFile(kept)
    else await this.download()
  }

  /** What is on its way when the page closes arrives all the same. */
  readonly download = async () => {
    this.change({ state: 'loading', percent: 0 })
    let hasBegun = false
    try {
      const file = await fetchVideo(this.address, this.size, (come) => {
        hasBegun = true
        const percent = Math.floor(come)
        if (percent !== this.percent) this.change({ percent })
      })
      this.showFile(file)
    } catch (error) {
      log('video not fetched', this.address, error)
      // Players may open what apps aren't allowed to read. Where that fails too, the player tells.
      if (hasBegun) this.change({ state: 'failed' })
      else this.change({ state: 'ready', source: this.address })
    }
  }

  private showFile(file: Blob) {
    const source = URL.createObjectURL(file)
    this.own(() => URL.revokeObjectURL(source))
    this.change({ state: 'ready', source })
  }

  /** Listens to a player for as long as it shows. */
  readonly listenTo = (player: HTMLVideoElement) => {
    this.player = player
    const gone = new AbortController()
    const on = (types: string, react: () => void) => {
      for (const type of types.split(' ')) player.addEventListener(type, react, { signal: gone.signal })
    }
    // Who had to fetch it anew goes on where they were.
    on('loadedmetadata', () => {
      player.currentTime = this.position
    })
    on('playing', () => this.onMoving(true))
    on('waiting pause ended', () => this.onMoving(false))
    on('play pause', () => this.change({ isPlaying: !player.paused }))
    on('durationchange', () => this.change({ duration: secondsOf(player.duration) }))
    on('timeupdate', () => {
      const position = secondsOf(player.currentTime)
      if (!player.paused && position !== this.position) this.change({ position })
    })
    on('ended', () => this.change({ position: this.duration }))
    on('error', () => this.change({ state: 'failed' }))
    return () => {
      gone.abort()
      this.player = undefined
      this.onMoving(false)
      this.change({ isPlaying: false })
    }
  }

  playOrPause() {
    if (this.isPlaying) this.pause()
    else this.player?.play().catch((error) => log('video not played', error))
  }

  pause() {
    this.player?.pause()
  }

  private change(news: Partial<ExerciseVideo>) {
    Object.assign(this, news)
    this.notify()
  }
}

/** Whole ones; a stream without an end has none. */
const secondsOf = (time: number) => (Number.isFinite(time) ? Math.floor(time) : 0)
