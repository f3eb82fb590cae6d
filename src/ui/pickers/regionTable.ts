import { areaList } from '@vant/area-data'
import type { PickerOption } from './Wheel'

/** A province, a city in it and a district in that, as far as they are known. */
export interface RegionChoice {
  provinceId?: string
  cityId?: string
  areaId?: string
  provinceName?: string
  cityName?: string
  areaName?: string
}

/** Those of provinces that are cities themselves have other names here than in the national list. */
const cities: Record<string, string> = {
  ...areaList.city_list,
  110100: '北京城区',
  120100: '天津城区',
  310100: '上海城区',
  500100: '重庆城区',
  500200: '重庆郊县',
}

/** By their six digits: two for the province, two for the city in it, two for the district in that. */
const provinceOf = (code: string) => `${code.slice(0, 2)}0000`
const cityOf = (code: string) => `${code.slice(0, 4)}00`

/** The region that a code of any level names; an empty one for a code that nobody knows. */
export function regionChoiceForCode(code: string): RegionChoice {
  const { province_list: provinces, county_list: districts } = areaList
  if (!(provinces[code] ?? cities[code] ?? districts[code])) return {}
  const provinceId = provinceOf(code)
  const province = { provinceId, provinceName: provinces[provinceId] }
  if (code === provinceId) return province
  const cityId = cityOf(code)
  const city = { ...province, cityId, cityName: cities[cityId] }
  return code === cityId ? city : { ...city, areaId: code, areaName: districts[code] }
}

const optionsOf = (names: Record<string, string>, within = ''): PickerOption[] =>
  Object.entries(names).flatMap(([code, label]) =>
    code.startsWith(within) ? [{ label, value: Number(code) }] : [],
  )

/** What can be chosen on each level, where this much is chosen above it. */
export const regionColumns = ([province, city]: readonly number[]): PickerOption[][] => [
  optionsOf(areaList.province_list),
  optionsOf(cities, String(province).slice(0, 2)),
  optionsOf(areaList.county_list, String(city).slice(0, 4)),
]
