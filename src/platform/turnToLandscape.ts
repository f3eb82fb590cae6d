import { log } from './log'
import { pause } from './pause'

/** Settles once the last full screen is over: what asks for another before that loses it at once. */
let over = Promise.resolve()

/**
 * Lays the app across the whole screen until the function it answers is called. There the phone's back key only ends the
 * full screen, so `onBack` hears of it. The browser turns the screen only after a tap: where the last one is too long
 * ago, or another app was in front meanwhile, the next one will do. Where it refuses, the app stays upright, so the page
 * has to work that way too. Its model turns whenever it starts or is uncovered, and back when it's covered: see
 * `PefDiaryReportModel`.
 */
export function turnToLandscape(onBack: () => void): () => void {
  const wanted = new AbortController()
  const { signal } = wanted
  let isAcross = false

  const turn = async () => {
    try {
      await over
      await document.documentElement.requestFullscreen({ navigationUI: 'hide' })
      if (signal.aborted) return turnBack()
      isAcross = true
      await screen.orientation.lock('landscape')
    } catch (error) {
      log('the screen is not turned', error)
      // There was no tap before, or another app came to the front while the screen was turning.
      if (!isAcross) turnAtNextTap()
      // A screen that lies across anyway, as a computer's does, can't be locked and needn't be.
      else if (!screen.orientation.type.startsWith('landscape')) end()
    }
  }
  const turnAtNextTap = () => {
    isAcross = false
    document.addEventListener('click', turn, { once: true, signal })
  }
  const end = () => {
    wanted.abort()
    turnBack()
  }

  const changed = async () => {
    if (!isAcross || document.fullscreenElement) return
    turnAtNextTap()
    // Another app that comes to the front ends it too, which may be told before this one is hidden.
    await pause(100)
    if (!document.hidden && !signal.aborted) onBack()
  }
  const hidden = () => {
    if (!isAcross || !document.hidden) return
    turnAtNextTap()
    turnBack()
  }
  document.addEventListener('fullscreenchange', changed, { signal })
  document.addEventListener('visibilitychange', hidden, { signal })

  turn()
  return end
}

function turnBack() {
  screen.orientation.unlock()
  if (document.fullscreenElement) over = document.exitFullscreen().catch(() => {})
}
