import { BaseModel } from '../BaseModel'

export interface PointsReward {
  readonly amount: number
  /** What earned it. */
  readonly subtitle: string
}

const SHOWN_FOR = 2000

/** Shows each reward for a while, one after another. */
class PointsRewards extends BaseModel {
  private waiting: readonly PointsReward[] = []

  get current(): PointsReward | undefined {
    return this.waiting[0]
  }

  add(reward: PointsReward) {
    this.waiting = [...this.waiting, reward]
    if (this.waiting.length === 1) this.showFirst()
  }

  private showFirst() {
    this.notify()
    if (!this.current) return
    this.after(SHOWN_FOR, () => {
      this.waiting = this.waiting.slice(1)
      this.showFirst()
    })
  }
}

export const pointsRewards = new PointsRewards()

/** Tells the user about beans just earned, whatever page is open by then. */
export function showPointsRewardToast(amount: number, subtitle: string, delaySeconds = 0) {
  if (amount === 0) return
  pointsRewards.after(delaySeconds * 1000, () => pointsRewards.add({ amount, subtitle }))
}
