/** Tells whenever the phone loses its network or finds it again. */
export function onNetworkChange(react: () => void): () => void {
  const changes = ['online', 'offline']
  for (const change of changes) addEventListener(change, react)
  return () => {
    for (const change of changes) removeEventListener(change, react)
  }
}
