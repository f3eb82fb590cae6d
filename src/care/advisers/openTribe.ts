import { openPage } from '../../app/navigation/navigator'
import { ensureLoggedIn } from '../../app/session'
import { TribePage } from '../../community/pages'

/** An adviser is met in their tribe. */
export function openTribe(tribeId = 0) {
  if (ensureLoggedIn()) openPage(TribePage, { tribeId })
}
