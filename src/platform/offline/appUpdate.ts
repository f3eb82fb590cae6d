import { Listeners } from '../Listeners'
import { log } from '../log'

const changed = new Listeners()
let registration: ServiceWorkerRegistration | undefined
let waiting = false

/** Whether a newer version has been fetched and waits to take over. */
export const updateReady = { current: () => waiting, subscribe: changed.subscribe }

export async function keepAppOffline() {
  if (!('serviceWorker' in navigator) || import.meta.env.DEV) return
  try {
    registration = await navigator.serviceWorker.register('/sw.js', { type: 'module' })
    watch(registration)
    navigator.serviceWorker.controller?.postMessage('started')
  } catch (error) {
    log('offline start unavailable', error)
  }
}

/** Looks for a newer version and waits until it has been fetched; answers whether there is one. */
export async function lookForUpdate(): Promise<boolean> {
  if (!registration) return false
  await registration.update()
  const { installing } = registration
  if (installing) {
    await new Promise<void>((resolve) => {
      installing.addEventListener('statechange', () => installing.state !== 'installing' && resolve())
    })
  }
  return registration.waiting !== null
}

/**
 * Lets the new version take over, so that the next start is its own. The browser may put that off for half a minute.
 * Another window of the app may have done it already.
 */
export async function activateUpdate() {
  const next = registration?.waiting
  if (!next) return
  await new Promise((resolve) => {
    navigator.serviceWorker.addEventListener('controllerchange', resolve, { once: true })
    next.postMessage('activate')
  })
}

function watch({ waiting: ready }: ServiceWorkerRegistration) {
  if (ready) announce()
  registration?.addEventListener('updatefound', () => {
    const { installing } = registration!
    installing?.addEventListener('statechange', () => {
      // The very first version has nothing to take over from.
      if (installing.state === 'installed' && navigator.serviceWorker.controller) announce()
    })
  })
}

function announce() {
  waiting = true
  changed.notify()
}
