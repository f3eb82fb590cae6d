/**
 * Whoever sends a result claims it for as long as that takes, so that no other window of the app sends it too. A window
 * that is closed loses its claims.
 */
export function whileClaimed<T>(id: string, work: () => Promise<T>): Promise<T> {
  return navigator.locks.request(id, work) as Promise<T>
}

/**
 * Keeps a result to the page that still measures it: though it's on the phone already, nobody offers or sends it until the
 * function that this answers is called, or the window closed.
 */
export function withhold(id: string): () => void {
  let release = () => {}
  const released = new Promise<void>((resolve) => {
    release = resolve
  })
  void navigator.locks.request(withheld(id), () => released)
  return release
}

const withheld = (id: string) => `withheld ${id}`

/** Tells what is being sent just now and what is withheld, here or in another window. */
export async function readClaims() {
  const { held = [] } = await navigator.locks.query()
  const names = new Set(held.map(({ name }) => name))
  return {
    isClaimed: ({ id }: { id: string }) => names.has(id),
    isWithheld: ({ id }: { id: string }) => names.has(withheld(id)),
  }
}
