import { regionChoiceForCode, regionColumns } from '../../src/ui/pickers/regionTable'
import type { Fields } from '../fields'

/** What a province, a city or a district is called. */
export function nameOfRegion(code: string): string {
  const { provinceName, cityName, areaName } = regionChoiceForCode(code)
  return areaName ?? cityName ?? provinceName ?? ''
}

type Level = 'province' | 'city' | 'area'

/** The regions of a level within another one, as the back end lists them. */
export function regionRecords(level: Level, within?: string): Fields[] {
  const chosen = level === 'area' ? [0, Number(within)] : [Number(within)]
  const at = { province: 0, city: 1, area: 2 }[level]
  return regionColumns(chosen)[at]!.map(({ label, value }) => ({
    id: value,
    [`${level}_id`]: String(value),
    [level]: label,
    father: within,
  }))
}
