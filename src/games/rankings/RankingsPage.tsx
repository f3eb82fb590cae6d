import { CircleHelp } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { SwipeTabs } from '../../ui/controls/SwipeTabs'
import textIcon from '../../ui/textIcon.module.css'
import { useModel } from '../../ui/useModel'
import { BoardView } from './BoardView'
import { rankings } from './boards'
import { HallOfFame } from './HallOfFame'
import { RankingsModel } from './RankingsModel'
import styles from './RankingsPage.module.css'

function RankingsPage({ model }: { model: RankingsModel }) {
  const { shown } = useModel(model)
  const isSeen = (ranking: typeof shown) => ranking === shown || ranking.boards.some(({ record }) => record)
  return (
    <PageFrame
      title="排行榜"
      bar="violet"
      ownScroll
      onBack={() => model.back()}
      actions={
        <button type="button" onClick={() => model.openRules()}>
          <span>
            <CircleHelp className={textIcon.icon} aria-hidden /> 规则说明
          </span>
        </button>
      }
    >
      <HallOfFame>{model.args.showTabBar && <Choice model={model} />}</HallOfFame>
      <div className={styles.sheet}>
        {model.rankings.filter(isSeen).map((ranking) => {
          const { key, boards } = ranking
          const views = boards.map((board) => (
            <BoardView key={board.board.type} model={board} onClaim={() => model.claim(board)} />
          ))
          return (
            <section
              key={key}
              className={styles.ranking}
              aria-label={rankings[key].title}
              hidden={ranking !== shown}
            >
              {boards.length > 1 ? (
                <SwipeTabs
                  titles={boards.map(({ board }) => board.title!)}
                  index={ranking.shown}
                  onChange={(at) => model.show(ranking, at)}
                >
                  {views}
                </SwipeTabs>
              ) : (
                views
              )}
            </section>
          )
        })}
      </div>
    </PageFrame>
  )
}

const Choice = ({ model }: { model: RankingsModel }) => (
  <div className={styles.choice} role="tablist">
    {model.rankings.map((ranking) => (
      <button
        key={ranking.key}
        type="button"
        role="tab"
        aria-selected={ranking === model.shown}
        onClick={() => model.show(ranking)}
      >
        {rankings[ranking.key].title}
      </button>
    ))}
  </div>
)

export default pageModule(RankingsModel, RankingsPage)
