/** Tells whenever the phone loses its network or finds it again. */
export function onNetworkChange(react: (online: boolean) => void): () => void {
  const changed = () => react(navigator.onLine)
  const changes = ['online', 'offline']
  for (const change of changes) addEventListener(change, changed)
  return () => {
    for (const change of changes) removeEventListener(change, changed)
  }
}
