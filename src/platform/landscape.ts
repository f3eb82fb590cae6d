import { log } from './log'

/**
 * Lays the app across the whole screen until the function it answers is called. `onLeft` hears that the user has left
 * the full screen, as the back key does. The browser asks for a tap: where the last one is too long ago, the next one
 * will do. Where it refuses, the app stays upright.
 */
export function turnToLandscape(onLeft: () => void): () => void {
  const app = document.documentElement
  const over = new AbortController()
  const { signal } = over
  const end = () => {
    over.abort()
    screen.orientation.unlock()
    if (document.fullscreenElement) document.exitFullscreen()
  }

  const turn = async () => {
    try {
      await app.requestFullscreen({ navigationUI: 'hide' })
      if (signal.aborted) return end()
      document.addEventListener('fullscreenchange', () => document.fullscreenElement || onLeft(), { signal })
      await screen.orientation.lock('landscape')
    } catch (error) {
      log('the screen is not turned', error)
      // A screen that lies across anyway, as a computer's does, can't be locked and needn't be.
      if (!screen.orientation.type.startsWith('landscape')) end()
    }
  }
  if (navigator.userActivation.isActive) turn()
  else document.addEventListener('click', turn, { once: true, signal })

  return end
}
