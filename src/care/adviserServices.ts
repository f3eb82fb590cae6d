/** What advisers sell. The back end knows each of the two by a keyword and, from place to place, by other numbers. */
export const adviserServices = {
  healthAdvice: {
    name: '健康指导',
    keyword: 'health_advice',
    /** "type" of its web pages. */
    webType: 1,
    /** Among the rows of "咨询服务". */
    rowType: 3,
    sessionType: 8,
    orderType: 6,
    /** "service" of the payment page, for who buys it from its description. */
    paymentCode: 4,
  },
  reportReading: {
    name: '报告解读',
    keyword: 'report_advice',
    webType: 2,
    rowType: 2,
    sessionType: 9,
    orderType: 5,
    paymentCode: 3,
  },
} as const

export type AdviserServiceKind = keyof typeof adviserServices

type Numbers = Omit<(typeof adviserServices)[AdviserServiceKind], 'name'>

/** The service that the back end means by a keyword or a number. */
export function adviserServiceWith<Key extends keyof Numbers>(
  key: Key,
  value: unknown,
): AdviserServiceKind | undefined {
  const kinds = Object.keys(adviserServices) as AdviserServiceKind[]
  return kinds.find((kind) => adviserServices[kind][key] === value)
}
