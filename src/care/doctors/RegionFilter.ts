import { fetchRegions } from '../../api/regions'
import { BaseModel } from '../../ui/BaseModel'
import { type Choice, FilterChoices } from './FilterChoices'

type Level = 'province' | 'city' | 'area'

const levels: Level[] = ['province', 'city', 'area']

/** Where the user looks for a doctor: a province, in it a city, and in that a district. */
export class RegionFilter extends BaseModel {
  readonly columns = levels.map(() => this.part(new FilterChoices('全部')))
  /** What is chosen in each column, as far as the user has come. */
  chosen: readonly Choice[] = []

  start() {
    this.load(0)
  }

  /** Takes a row. Answers whether that settles the region: a province or a city asks for the next column first. */
  choose(at: number, choice: Choice): boolean {
    this.chosen = [...this.chosen.slice(0, at), choice]
    const isSettled = !choice.id || at === levels.length - 1
    if (!isSettled) this.load(at + 1, choice.id)
    this.notify()
    return isSettled
  }

  /** The codes of what is chosen; empty for the levels that aren't. */
  get codes(): [province: string, city: string, area: string] {
    const [province, city, area] = this.chosen
    return [province?.id ?? '', city?.id ?? '', area?.id ?? '']
  }

  get name(): string {
    const names = this.chosen.filter(({ id }) => id).map(({ title }) => title)
    return names.join('') || '全国'
  }

  private load(at: number, within?: string) {
    this.columns[at]!.begin(async () =>
      (await fetchRegions(levels[at]!, within)).map(({ code, name }) => ({ id: code, title: name })),
    )
  }
}
