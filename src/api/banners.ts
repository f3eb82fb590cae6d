import { log } from '../platform/log'
import { readStoredBool, writeStoredBool } from '../platform/stored'
import { apiGet, recordsOf } from '.'
import { looseInteger, type RecordOf, record, text } from './read'

/** Where banners stand, and the back end's number for it. */
const places = { home: 6, training: 3, tribes: 2 }
type BannerPlace = keyof typeof places

const BannerAd = record({
  image: text.or(''),
  ad_description: text.or(''),
  ad_associate_url: text.or(''),
  /** What it praises, where that's a product. */
  item_id: looseInteger,
})
export type BannerAd = RecordOf<typeof BannerAd>

/** Whether there were some the last time, so that their room can be kept. */
export const hadBanners = (place: BannerPlace) => readStoredBool(`${place}Banners`, true)

/** The pictures that lead to products and events; nothing where they couldn't be loaded. */
export async function fetchBanners(place: BannerPlace, signal: AbortSignal): Promise<BannerAd[] | undefined> {
  try {
    const reply = await apiGet('appcommon/banner-list', { type: places[place] }, { signal })
    const banners = recordsOf(reply, BannerAd)
    writeStoredBool(`${place}Banners`, banners.length > 0)
    return banners
  } catch (error) {
    log('no banners', error)
    return undefined
  }
}
