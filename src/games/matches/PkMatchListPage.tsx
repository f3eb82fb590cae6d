import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { PagedList } from '../../ui/lists/PagedList'
import { Festivity } from './Festivity'
import festive from './Festivity.module.css'
import { MatchEmblem } from './MatchEmblem'
import { PkMatchCard } from './PkMatchCard'
import { PkMatchListModel } from './PkMatchListModel'
import styles from './PkMatchListPage.module.css'

function PkMatchListPage({ model }: { model: PkMatchListModel }) {
  const header = (
    <>
      <Festivity>
        <div className={festive.plate}>
          <span className={styles.emblems}>
            <MatchEmblem type={2} size="1.1rem" />
            <MatchEmblem type={1} size="1.4rem" />
          </span>
          <button type="button" className={styles.create} onClick={model.create}>
            发起赛事
          </button>
        </div>
      </Festivity>
      <div className={styles.top}>
        <h2 className={festive.heading}>正在进行中的赛事</h2>
      </div>
    </>
  )
  return (
    <PageFrame title="呼吸大比拼" bar="warm" ownScroll onBack={() => model.back()}>
      <PagedList
        model={model.matches}
        className={styles.matches}
        header={header}
        topColor="var(--warm-gradient)"
        emptyText="暂无数据"
      >
        {(match) => <PkMatchCard key={match.id} match={match} onOpen={() => model.open(match)} />}
      </PagedList>
    </PageFrame>
  )
}

export default pageModule(PkMatchListModel, PkMatchListPage)
