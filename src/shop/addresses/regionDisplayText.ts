import type { RegionChoice } from '../../ui/pickers/regionTable'

/** The names of a region, from the province down. A city that is a province too is named once. */
export const regionNames = ({ provinceName, cityName, areaName }: RegionChoice) =>
  [provinceName === cityName ? undefined : provinceName, cityName, areaName].filter((name) => name)

/** A region in words. */
export const regionDisplayText = (region: RegionChoice) => regionNames(region).join('')
