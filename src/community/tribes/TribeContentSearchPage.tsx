import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { SearchedList, SearchedListField } from '../../ui/search/SearchedList'
import { SearchedListModel } from '../../ui/search/SearchedListModel'
import type { CommunityContent } from '../content/CommunityContent'
import { ContentListItem } from '../content/ContentListItem'
import { CommunityChangedEvent, changedContent } from '../content/changes'
import { fetchTribeContents } from './TribeContentListModel'

class TribeContentSearch extends SearchedListModel<CommunityContent> {
  constructor(private readonly tribeId: number) {
    super('tribeContents')
    this.on(CommunityChangedEvent, (event) => this.changeItems((item) => changedContent(item, event)))
  }

  protected loadPage(page: number, title: string) {
    return fetchTribeContents({ tribeId: this.tribeId, type: '1,2', page, title }, this.signal)
  }
}

class TribeContentSearchModel extends PageModel<{ tribeId: number }> {
  readonly found = this.part(new TribeContentSearch(this.args.tribeId))

  override start() {
    this.found.initData()
  }
}

function TribeContentSearchPage({ model }: { model: TribeContentSearchModel }) {
  const { found } = model
  return (
    <PageFrame
      title="搜索部落内容"
      onBack={() => model.back()}
      search={<SearchedListField model={found} />}
      ownScroll
    >
      <SearchedList model={found} className={cards.cards} step={6}>
        {(content) => (
          <li key={content.id}>
            <ContentListItem content={content} list={found} />
          </li>
        )}
      </SearchedList>
    </PageFrame>
  )
}

export default pageModule(TribeContentSearchModel, TribeContentSearchPage)
