import { apiGet, recordsOf } from '../../api'
import { type RecordOf, record, text } from '../../api/read'
import { log } from '../../platform/log'

const HOME = 6

const HomeBanner = record({ image: text.or(''), ad_description: text.or(''), ad_associate_url: text.or('') })
export type HomeBanner = RecordOf<typeof HomeBanner>

/** The pictures at the top of the home page; none where they couldn't be loaded. */
export async function fetchHomeBanners(): Promise<HomeBanner[]> {
  try {
    return recordsOf(await apiGet('appcommon/banner-list', { type: HOME }), HomeBanner)
  } catch (error) {
    log('no home banners', error)
    return []
  }
}
