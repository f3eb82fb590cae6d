/*
 * Loads the banners of the home page and stores whether there were any, so that a later visit can
 * ask before its own load is done.
 */
import { apiGet, recordsOf } from '../../api'
import { type RecordOf, record, text } from '../../api/read'
import { log } from '../../platform/log'
import { readStoredBool, writeStoredBool } from '../../platform/stored'

const HOME = 6

const HomeBanner = record({ image: text.or(''), ad_description: text.or(''), ad_associate_url: text.or('') })
export type HomeBanner = RecordOf<typeof HomeBanner>

/**
 * True as long as no load has stored an answer.
 */
export const hadHomeBanners = () => readStoredBool('homeBanners', true)

/** The pictures at the top of the home page; nothing where they couldn't be loaded. */
export async function fetchHomeBanners(): Promise<HomeBanner[] | undefined> {
  try {
    const banners = recordsOf(await apiGet('appcommon/banner-list', { type: HOME }), HomeBanner)
    // An empty list stores false; a failed load skips this and leaves the earlier answer.
    writeStoredBool('homeBanners', banners.length > 0)
    return banners
  } catch (error) {
    log('no home banners', error)
    return undefined
  }
}
