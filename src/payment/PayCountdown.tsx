import { useSecondsUntil } from '../ui/useSecondsUntil'
import { clockText } from './payTime'

/** The time left to pay an order. */
export const PayCountdown = ({ until }: { until: number }) => (
  <span role="timer">{clockText(useSecondsUntil(until))}</span>
)
