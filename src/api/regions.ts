import { apiGet, recordsOf } from '.'
import { record, textForm } from './read'

interface Region {
  code: string
  name: string
}

const region = (part: string) =>
  record({ code: textForm.from(`${part}_id`).or(''), name: textForm.from(part).or('') })

/** How the back end divides the country: each level names the one above it with "fid". */
const levels = {
  province: { path: 'veridaza/address/getprovince', record: region('province') },
  city: { path: 'veridaza/address/getcity', record: region('city') },
  area: { path: 'veridaza/address/getarea', record: region('area') },
}

/** They never change while the app is open. */
const known = new Map<string, Promise<Region[]>>()

/** The provinces, the cities of a province, or the districts of a city. A failure is thrown. */
export async function fetchRegions(level: keyof typeof levels, within?: string): Promise<Region[]> {
  const key = `${level} ${within}`
  const { path, record } = levels[level]
  const regions =
    known.get(key) ??
    apiGet(path, within === undefined ? undefined : { fid: within }).then((reply) => recordsOf(reply, record))
  known.set(key, regions)
  // The next one who asks tries again.
  regions.catch(() => known.delete(key))
  return regions
}
