/**
 * Lets the browser ask before it closes or reloads the app, as long as `isNeeded` says so. Ends with the function it
 * answers.
 */
export function askBeforeUnload(isNeeded: () => boolean): () => void {
  const ask = (event: BeforeUnloadEvent) => isNeeded() && event.preventDefault()
  window.addEventListener('beforeunload', ask)
  return () => window.removeEventListener('beforeunload', ask)
}
