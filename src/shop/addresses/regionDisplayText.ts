import type { RegionChoice } from '../../ui/pickers/regionTable'

/** A region in words. A city that is a province too is named once. */
export const regionDisplayText = ({ provinceName, cityName, areaName }: RegionChoice) =>
  [provinceName === cityName ? undefined : provinceName, cityName, areaName].join('')
