import { knownText } from '../../ui/texts/knownText'

/** A figure of a doctor with its unit, or a dash where the back end knows none. */
export function figureText(value?: string, unit = ''): string {
  const known = knownText(value)
  return known ? known + unit : '-'
}
