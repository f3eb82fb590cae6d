/*
 * Fetches the scenes for a type of plan page by page, 20 at a time, and turns each record into a
 * Scene with fallbacks for missing texts.
 */
import { apiGet, recordsOf } from '../../../api'
import { Field, looseInteger, type RecordOf, record, toInteger, toText } from '../../../api/read'
import { PagedListModel } from '../../../ui/lists/PagedListModel'

/**
 * Text of mere spaces counts as missing, so the fallback applies. A picture or music of ''
 * therefore means that there is none.
 */
const filledText = new Field<string>((value) => toText(value).trim() || undefined)

/** A picture to look at with music to listen to. */
const Scene = record({
  id: looseInteger,
  name: filledText.or('场景'),
  picture: filledText.or('').from('background_img'),
  music: filledText.or('').from('background_music'),
})
export type Scene = RecordOf<typeof Scene>

/** The scenes for one type of plan. */
export class SceneList extends PagedListModel<Scene> {
  constructor(private readonly planType: number) {
    super()
  }

  /**
   * Without a readable last page the list doesn't count as complete.
   */
  protected async loadPage(page: number) {
    const query = { plan_type: this.planType, page, per_page: 20 }
    const reply = await apiGet('plan/scene/list', query, { signal: this.signal })
    const items = recordsOf(reply, Scene)
    const lastPage = toInteger(reply.page.last_page)
    return { items, complete: lastPage !== undefined && page >= lastPage }
  }
}
