import { type DateParts, dateText, localDate, partsOfDate, twoDigits } from '../../platform/dates'
import { isChineseLocale, lookupText } from '../../platform/texts'
import { chooseOnWheels } from './chooseOnWheels'
import { dateWheels, fitDate, range } from './dateWheels'

interface ChooseDateOptions {
  title: string
  /** Calendar dates of the user, written YYYY-MM-DD: `localDate()` is today. */
  earliest?: string
  latest: string
  /** Where the wheels stand at first: the latest date unless given. */
  start?: string
}

/** Answers a date as YYYY-MM-DD. */
export async function chooseDate(options: ChooseDateOptions): Promise<string | undefined> {
  const { title, earliest = '1900-01-01', latest, start = latest } = options
  const chinese = isChineseLocale()
  // Elsewhere the day comes first. Turning the order round twice gives it back.
  const inOrder = <T>(parts: readonly T[]) => (chinese ? [...parts] : parts.toReversed())
  const adjust = (parts: DateParts) => fitDate(parts, earliest, latest)
  const chosen = await chooseOnWheels({
    title,
    start: inOrder(partsOfDate(start)),
    adjust: (values) => inOrder(adjust(inOrder(values))),
    columns: (values) => inOrder(dateWheels(inOrder(values), earliest, latest, chinese)),
  })
  return chosen && dateText(inOrder(chosen))
}

/** The youngest person measured was born a year and a day ago. */
export function latestBirthday(today = new Date()): string {
  return localDate(new Date(today.getFullYear() - 1, today.getMonth(), today.getDate() - 1))
}

/** Starts at the birthday that the back end knows, if any. */
export function chooseBirthday(known = ''): Promise<string | undefined> {
  return chooseDate({
    title: lookupText('chushengriqi'),
    latest: latestBirthday(),
    start: known.trim().length > 4 ? known.trim() : undefined,
  })
}

/** Answers a time of day as HH:mm; the wheels start there too, or at the current time. */
export async function chooseTime(title: string, start?: string): Promise<string | undefined> {
  const now = new Date()
  const [hour, minute] = start?.split(':').map(Number) ?? [now.getHours(), now.getMinutes()]
  const chinese = isChineseLocale()
  const chosen = await chooseOnWheels({
    title,
    start: [hour ?? 0, minute ?? 0],
    columns: () => [
      range(0, 23, (value) => (chinese ? `${value}时` : `${value}`)),
      range(0, 59, (value) => (chinese ? `${value}分` : twoDigits(value))),
    ],
  })
  return chosen?.map(twoDigits).join(':')
}
