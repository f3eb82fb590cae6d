/**
 * The user no longer waits for an answer: they have left the page or taken its loading box away. It's thrown where the
 * answer was awaited, so that nothing opens, closes or restarts behind their back. Nobody shows or reports it.
 */
export class GivenUp extends Error {
  override name = 'GivenUp'
}
