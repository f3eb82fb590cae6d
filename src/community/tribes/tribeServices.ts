import { type AdviserServiceKind, adviserServices, type TribeServiceItem } from '../../care'

/** What is sold in a tribe, by service, the cheapest first. */
export function tribeServices(
  items: readonly TribeServiceItem[],
): Record<AdviserServiceKind, readonly TribeServiceItem[]> {
  const sorted = items.toSorted((one, other) => one.price - other.price)
  const isReading = ({ keyword }: TribeServiceItem) => keyword === adviserServices.reportReading.keyword
  return {
    reportReading: sorted.filter(isReading),
    healthAdvice: sorted.filter((item) => !isReading(item)),
  }
}
