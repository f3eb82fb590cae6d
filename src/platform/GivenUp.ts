/**
 * The user no longer waits for an answer: they have taken the loading box of `whileLoading` or `sendOnce` away, or left
 * the page whose `signal` the request carries. It's thrown where the answer was awaited, so that nothing opens, closes or
 * restarts behind their back. Nobody shows or reports it, nor catches it without throwing it on. What must be stored all
 * the same belongs into the work itself.
 */
export class GivenUp extends Error {
  override name = 'GivenUp'
}
