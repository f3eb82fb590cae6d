import { apiGet, recordsOf } from '../../api'
import { userPageAddress } from '../../api/webAddress'
import { type AdviserServiceKind, adviserServices, adviserServiceWith } from '../adviserServices'
import { TribeServiceItem } from '../tribes/TribeServiceItem'

/** What an adviser sells of a service, or of both. A failure is thrown. */
export async function fetchServiceItems(
  tribe_id: number,
  kind: AdviserServiceKind | undefined,
  signal: AbortSignal,
) {
  const query = { tribe_id, ...(kind && { service_keyword: adviserServices[kind].keyword }) }
  return recordsOf(await apiGet('thirdproduct/tribe-user/item-list', query, { signal }), TribeServiceItem)
}

export const kindOf = ({ keyword }: TribeServiceItem): AdviserServiceKind =>
  adviserServiceWith('keyword', keyword) ?? 'reportReading'

/** The web page that says what a service is. */
export const descriptionAddress = (kind: AdviserServiceKind) =>
  userPageAddress('thirdproduct/healthadvice/description', { type: adviserServices[kind].webType })
