/*
 * Shows four trees to choose from and, below them, the scores of the chosen one. The page model
 * holds the selection and decides which trees are open, while its list holds the rows. A tap on a
 * tree or on a row's button goes back to the model, which changes the selection, opens a report or
 * answers with a toast.
 */
import { Lock, Wind } from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { InhalationIcon } from '../../ui/icons/InhalationIcon'
import { PagedList } from '../../ui/lists/PagedList'
import { phrases } from '../../ui/phrases'
import { useModel } from '../../ui/useModel'
import { TreePicture } from './TreePicture'
import type { TreeScoreRecord } from './TreeScoreList'
import { TreeScoreRecordsModel } from './TreeScoreRecordsModel'
import styles from './TreeScoreRecordsPage.module.css'

/**
 * Locked trees are marked but not disabled, because `selectTree` has to get the tap to tell the
 * user why nothing changes. The column heads appear once there are rows, so they don't stand above
 * the empty state.
 */
function TreeScoreRecordsPage({ model }: { model: TreeScoreRecordsModel }) {
  const { tree: selected, scores } = useModel(model)
  // The list notifies by itself when its rows change, which the page model doesn't pass on; the
  // header depends on these rows.
  const { items } = useModel(scores)
  return (
    <PageFrame title="成绩" bar="band" onBack={() => model.back()} ownScroll>
      <div className={styles.trees}>
        {[1, 2, 3, 4].map((tree) => (
          <button
            key={tree}
            type="button"
            aria-pressed={tree === selected}
            data-locked={!model.isOpen(tree)}
            onClick={() => model.selectTree(tree)}
          >
            <TreePicture tree={tree} />
            <span>第{tree}棵</span>
            {!model.isOpen(tree) && <Lock className={styles.lock} size="0.3rem" aria-label="未开启" />}
          </button>
        ))}
      </div>
      <div className={styles.board}>
        <PagedList
          model={scores}
          className={styles.scores}
          header={
            items.length > 0 && (
              <div className={styles.head}>
                <span>训练类型</span>
                <span>获得呼吸豆</span>
                <span>时间</span>
              </div>
            )
          }
          empty={<NoScores />}
        >
          {(record) => (
            <Score key={record.id} record={record} onOpen={() => model.showTreeScoreReport(record)} />
          )}
        </PagedList>
      </div>
    </PageFrame>
  )
}

/**
 * The time is cut to its first 16 characters, so a text like `YYYY-MM-DD HH:mm:ss` loses its
 * seconds. A missing time is an empty text and stays one.
 */
function Score({ record, onOpen }: { record: TreeScoreRecord; onOpen: () => void }) {
  // Any type but 1 shows as an exhale training, including the 0 of a record without a type. The
  // model picks the report's training by the same rule, so both must change together.
  const isInhaled = record.type === 1
  const Air = isInhaled ? InhalationIcon : Wind
  return (
    <li>
      <span className={styles.direction}>
        <Air size="0.3rem" color="var(--title-blue)" aria-hidden />
        {isInhaled ? '吸气' : '呼气'}
      </span>
      <span>{record.jifen}</span>
      <time>{record.create_time.slice(0, 16)}</time>
      <button type="button" onClick={onOpen}>
        详情
      </button>
    </li>
  )
}

/**
 * Draws the first tree whichever one is selected.
 */
function NoScores() {
  return (
    <div className={styles.empty}>
      <TreePicture tree={1} />
      <p>{phrases('这棵树还没有数据呢')}</p>
      <p>{phrases('快去训练，赚更多的呼吸豆吧！')}</p>
    </div>
  )
}

export default pageModule(TreeScoreRecordsModel, TreeScoreRecordsPage)
