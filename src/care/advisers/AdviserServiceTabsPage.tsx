import { Fragment } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { TabsModel } from '../../navigation/TabsModel'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { SearchedList, SearchedListField } from '../../ui/search/SearchedList'
import { useModel } from '../../ui/useModel'
import { AdviserCard } from './AdviserCard'
import { AdviserSearch } from './AdviserSearch'
import styles from './advisers.module.css'
import { openTribe } from './openTribe'

class AdviserServiceTabsModel extends TabsModel {
  readonly titles = ['健康咨询', '报告解读']
  readonly lists = (['healthAdvice', 'reportReading'] as const).map((kind) =>
    this.part(new AdviserSearch(kind)),
  )

  /** In a tribe the user sees what is new. */
  override uncovered() {
    this.renewLists()
  }
}

function AdviserServiceTabsPage({ model }: { model: AdviserServiceTabsModel }) {
  const { titles, lists, tab } = useModel(model)
  return (
    <PageFrame title="搜索顾问服务" onBack={() => model.back()} ownScroll>
      <SwipeTabs titles={titles} index={tab} onChange={(at) => model.show(at)}>
        {lists.map((list, at) => (
          <Fragment key={at}>
            <SearchedListField model={list} />
            <SearchedList model={list} className={styles.list}>
              {({ tribe, item_list }) => (
                <li key={tribe.id}>
                  <AdviserCard tribe={tribe} items={item_list} found onOpen={() => openTribe(tribe.id)} />
                </li>
              )}
            </SearchedList>
          </Fragment>
        ))}
      </SwipeTabs>
    </PageFrame>
  )
}

export default pageModule(AdviserServiceTabsModel, AdviserServiceTabsPage)
