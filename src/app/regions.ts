import { apiGet, recordsOf } from '../api'
import { record, textForm } from '../api/read'

export interface Region {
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

/** The provinces, the cities of a province, or the districts of a city. A failure is thrown. */
export async function fetchRegions(
  level: keyof typeof levels,
  within?: string,
  signal?: AbortSignal,
): Promise<Region[]> {
  const { path, record } = levels[level]
  return recordsOf(await apiGet(path, within === undefined ? undefined : { fid: within }, { signal }), record)
}
