/** Settles when the user sees what has just been drawn: what can wait until then doesn't hold it up. */
export async function painted() {
  await nextFrame()
  // The first one may have come before there was anything to show.
  await nextFrame()
}

const nextFrame = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
