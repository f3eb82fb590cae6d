/** Settles when what was drawn last can be seen: work that can wait until then doesn't hold it up. */
export const painted = () => new Promise<void>((resolve) => requestAnimationFrame(() => setTimeout(resolve)))
