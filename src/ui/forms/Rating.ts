import { BaseModel } from '../BaseModel'

/** A ready-made remark. */
interface RatingTag {
  id: string
  name: string
}

/** What somebody thinks of a service: stars, remarks to choose from, and words of their own. */
export class Rating extends BaseModel {
  stars = 5
  text = ''
  tags: readonly RatingTag[] = []
  /** Ids of tags, in the order in which they were chosen. */
  chosen: readonly string[] = []

  set(values: Partial<Pick<Rating, 'stars' | 'text' | 'tags' | 'chosen'>>) {
    Object.assign(this, values)
    this.notify()
  }

  toggle(id: string) {
    this.chosen = this.chosen.includes(id)
      ? this.chosen.filter((other) => other !== id)
      : [...this.chosen, id]
    this.notify()
  }
}
