import { clockText } from '../ui/texts/clockText'
import { useSecondsUntil } from '../ui/useByTheClock'

/** The time left to pay an order. */
export const PayCountdown = ({ until }: { until: number }) => (
  <span role="timer">{clockText(useSecondsUntil(until))}</span>
)
