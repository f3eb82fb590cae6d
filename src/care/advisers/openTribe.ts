import { showNotAvailable } from '../../app/navigation/notAvailable'
import { ensureLoggedIn } from '../../app/session'

/** An adviser is met in their tribe. */
export function openTribe() {
  if (ensureLoggedIn()) showNotAvailable()
}
