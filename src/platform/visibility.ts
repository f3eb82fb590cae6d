/** Tells whenever the user leaves the app for another one, or comes back. Chrome stops the timers of a hidden app. */
export function onVisibilityChange(react: (hidden: boolean) => void): () => void {
  const changed = () => react(document.hidden)
  document.addEventListener('visibilitychange', changed)
  return () => document.removeEventListener('visibilitychange', changed)
}

/** Settles as soon as the user sees the app, which is mostly at once. */
export async function whenVisible(): Promise<void> {
  while (document.hidden) {
    await new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }))
  }
}
