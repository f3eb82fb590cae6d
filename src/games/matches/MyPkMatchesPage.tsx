import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import { PagedList } from '../../ui/lists/PagedList'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { MyPkMatchesModel } from './MyPkMatchesModel'
import { PkMatchCard } from './PkMatchCard'
import styles from './PkMatchListPage.module.css'

function MyPkMatchesPage({ model }: { model: MyPkMatchesModel }) {
  return (
    <PageFrame title="我的赛事" ownScroll onBack={() => model.back()}>
      <ViewStateBody model={model} onRetry={model.load}>
        {() =>
          model.lists.length === 0 ? (
            <EmptyView message="暂无数据" onRefresh={model.load} />
          ) : (
            <SwipeTabs titles={model.titles} index={model.tab} onChange={(tab) => model.show(tab)}>
              {model.lists.map((list, at) => (
                <PagedList key={at} model={list} className={styles.matches} emptyText="暂无数据">
                  {(match) => (
                    <PkMatchCard key={match.id} match={match} isOwn onOpen={() => model.open(match)} />
                  )}
                </PagedList>
              ))}
            </SwipeTabs>
          )
        }
      </ViewStateBody>
    </PageFrame>
  )
}

export default pageModule(MyPkMatchesModel, MyPkMatchesPage)
