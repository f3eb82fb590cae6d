import { showAppDialog } from '../../ui/overlays/appDialog'
import { matchKind, type PkMatch } from '../matches/matchRecords'

/** Tells what matches of this type compare, and so do their rankings. */
export const showMatchMeaning = (match: Pick<PkMatch, 'type'>) =>
  showAppDialog({ message: matchKind(match).meaning, buttonMode: 1, confirmText: '知道了' })
