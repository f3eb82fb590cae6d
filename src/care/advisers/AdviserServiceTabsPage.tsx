import { Fragment } from 'react'
import { PageModel, pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { SearchedList, SearchedListField } from '../../ui/search/SearchedList'
import { useModel } from '../../ui/useModel'
import { AdviserCard } from './AdviserCard'
import { AdviserSearch } from './AdviserSearch'
import styles from './advisers.module.css'
import { openTribe } from './openTribe'

class AdviserServiceTabsModel extends PageModel {
  readonly searches = [
    { title: '健康咨询', list: this.part(new AdviserSearch('healthAdvice')) },
    { title: '报告解读', list: this.part(new AdviserSearch('reportReading')) },
  ]
  tab = 0

  override start() {
    for (const { list } of this.searches) list.initData()
  }

  /** In a tribe the user sees what is new. */
  override uncovered() {
    for (const { list } of this.searches) list.refresh()
  }

  selectTab(tab: number) {
    this.tab = tab
    this.notify()
  }
}

function AdviserServiceTabsPage({ model }: { model: AdviserServiceTabsModel }) {
  const { searches, tab } = useModel(model)
  return (
    <PageFrame title="搜索顾问服务" onBack={() => model.back()} ownScroll>
      <SwipeTabs
        titles={searches.map(({ title }) => title)}
        index={tab}
        onChange={(at) => model.selectTab(at)}
      >
        {searches.map(({ title, list }) => (
          <Fragment key={title}>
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
