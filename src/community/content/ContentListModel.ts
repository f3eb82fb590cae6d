import { PagedListModel } from '../../ui/lists/PagedListModel'
import type { CommunityContent } from './CommunityContent'
import { CommunityChangedEvent, changedContent } from './changes'

/** A list of items that stays true, whatever the user does to them on other pages. */
export abstract class ContentListModel extends PagedListModel<CommunityContent> {
  constructor() {
    super()
    this.on(CommunityChangedEvent, (event) => this.takeOver(event))
  }

  protected takeOver(event: CommunityChangedEvent) {
    this.changeItems((item) => changedContent(item, event))
  }
}

/** The same for a list of something that is about an item each. */
export abstract class ListAboutContentModel<
  T extends { content: CommunityContent },
> extends PagedListModel<T> {
  constructor() {
    super()
    this.on(CommunityChangedEvent, (event) =>
      this.changeItems((item) => {
        const content = changedContent(item.content, event)
        return content === item.content ? item : content && { ...item, content }
      }),
    )
  }
}
