import { chooseOnWheels } from './chooseOnWheels'
import { type RegionChoice, regionChoiceForCode, regionColumns } from './regionTable'

const BEIJING = [110000, 110100, 110101]

/** Lets the user choose province, city and district. Answers nothing when they leave it. */
export async function chooseRegion(): Promise<RegionChoice | undefined> {
  const chosen = await chooseOnWheels({
    title: '设置地区',
    columns: regionColumns,
    start: BEIJING,
    adjust,
    hasLongTexts: true,
  })
  return chosen && regionChoiceForCode(String(chosen.at(-1)))
}

/** Another province has other cities, and another city other districts: the first ones then. */
function adjust(values: readonly number[]): readonly number[] {
  const adjusted = [...values]
  for (const level of [1, 2]) {
    const options = regionColumns(adjusted)[level]!
    if (!options.some(({ value }) => value === adjusted[level])) adjusted[level] = options[0]!.value
  }
  return adjusted
}
