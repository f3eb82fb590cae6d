import { log } from '../../platform/log'

/**
 * Whoever sends a result claims it for as long as that takes, so that no other window of the app sends it too. A window
 * that is closed loses its claims.
 */
export async function whileClaimed<T>(id: string, work: () => Promise<T>): Promise<T> {
  return (await heldLocks()) ? (navigator.locks.request(id, work) as Promise<T>) : work()
}

/**
 * Keeps a result to the page that still measures it: though it's on the phone already, nobody offers or sends it until the
 * function that this answers is called, or the window closed. What is still being written down then, as `written` tells,
 * is waited for: whoever sent the result sooner would find it on the phone once more.
 */
export function withhold(id: string, written?: () => Promise<unknown> | undefined): () => void {
  let release = () => {}
  const released = new Promise<void>((resolve) => {
    release = resolve
  })
  navigator.locks.request(withheld(id), () => released).catch((error) => log('could not be withheld', error))
  return async () => {
    await written?.()
    release()
  }
}

const withheld = (id: string) => `withheld ${id}`

/** Tells what is being sent just now and what is withheld, here or in another window. */
export async function readClaims() {
  const names = new Set((await heldLocks())?.map(({ name }) => name))
  return {
    isClaimed: ({ id }: { id: string }) => names.has(id),
    isWithheld: ({ id }: { id: string }) => names.has(withheld(id)),
  }
}

/** None where the user blocks site data: then there is nothing on the phone that somebody else could send. */
const heldLocks = () =>
  navigator.locks.query().then(
    ({ held = [] }) => held,
    () => undefined,
  )
