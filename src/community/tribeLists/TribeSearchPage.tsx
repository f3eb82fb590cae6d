import { UsersRound } from 'lucide-react'
import { apiGet, recordsOf } from '../../api'
import { TribeCard, TribeInfo } from '../../care'
import { openPage } from '../../navigation/navigator'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ensureLoggedIn } from '../../session/session'
import cards from '../../ui/card.module.css'
import { SearchedList, SearchedListField } from '../../ui/search/SearchedList'
import { SearchedListModel } from '../../ui/search/SearchedListModel'
import { EmptyView, StateButton } from '../../ui/states/StateViews'
import { TribeListsPage, TribePage } from '../pages'
import styles from './TribeSearchPage.module.css'

class TribeSearch extends SearchedListModel<TribeInfo> {
  constructor() {
    super('tribes')
  }

  protected async loadPage(page: number, title: string) {
    const fields = { title, per_page: 20, page }
    return recordsOf(await apiGet('tribe/search', fields, { signal: this.signal }), TribeInfo)
  }
}

class TribeSearchModel extends PageModel {
  readonly found = this.part(new TribeSearch())

  override start() {
    this.found.initData()
  }

  /** The user may have joined a tribe. */
  override uncovered() {
    this.found.refresh(this.found.currentPage)
  }

  openRecommended() {
    if (ensureLoggedIn()) openPage(TribeListsPage, { categoryId: 0 })
  }
}

function TribeSearchPage({ model }: { model: TribeSearchModel }) {
  const { found } = model
  return (
    <PageFrame
      title="搜索部落"
      onBack={() => model.back()}
      search={<SearchedListField model={found} />}
      ownScroll
    >
      <SearchedList
        model={found}
        className={cards.cards}
        empty={
          <EmptyView
            message={'没有搜索到任何内容\n为您推荐了一些部落'}
            button={<StateButton onClick={() => model.openRecommended()}>查看推荐部落</StateButton>}
          />
        }
      >
        {(tribe) => (
          <li key={tribe.id}>
            <TribeCard
              tribe={tribe}
              list="found"
              onOpen={() => openPage(TribePage, { tribeId: tribe.id ?? 0 })}
            >
              <span className={styles.found}>
                <span className={styles.members}>
                  <UsersRound size={16} aria-hidden /> 成员{tribe.member_count ?? 0}人
                </span>
                <span className={styles.enter}>查看部落</span>
              </span>
            </TribeCard>
          </li>
        )}
      </SearchedList>
    </PageFrame>
  )
}

export default pageModule(TribeSearchModel, TribeSearchPage)
