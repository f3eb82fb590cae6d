/**
 * Whoever sends a result claims it for as long as that takes, so that no other window of the app sends it too. A window
 * that is closed loses its claims.
 */
export function whileClaimed<T>(id: string, work: () => Promise<T>): Promise<T> {
  return navigator.locks.request(id, work) as Promise<T>
}

/** What is being sent just now, here or in another window. */
export async function claimedIds(): Promise<Set<string | undefined>> {
  const { held = [] } = await navigator.locks.query()
  return new Set(held.map(({ name }) => name))
}
