/** In milliseconds. */
const PATIENCE = 60_000

/**
 * Answers what the upload of a result does, or `otherwise` after a minute. A long therapy takes several on a slow line, which
 * nobody has to look on at: it goes up behind what they do next, still claimed.
 */
export const withPatience = <T>(upload: Promise<T>, otherwise: T): Promise<T> =>
  Promise.race([upload, new Promise<T>((resolve) => setTimeout(resolve, PATIENCE, otherwise))])
