import { openPage } from '../../navigation/navigator'
import { PkMatchDetailPage } from '../pages'
import type { PkMatch } from './matchRecords'

/** The back end may leave out the id of a match, which then leads nowhere. */
export async function openMatch({ id }: PkMatch) {
  if (id !== undefined) await openPage(PkMatchDetailPage, { id })
}
