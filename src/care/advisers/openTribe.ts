import { TribePage } from '../../community/pages'
import { openPage } from '../../navigation/navigator'
import { ensureLoggedIn } from '../../session/session'

/** An adviser is met in their tribe. */
export function openTribe(tribeId = 0) {
  if (ensureLoggedIn()) openPage(TribePage, { tribeId })
}
