import { apiGet, recordsOf } from '../../api'
import { readUserId } from '../../api/identity'
import { numericInteger, type RecordOf, record, text, textForm } from '../../api/read'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import styles from './BeansDetailPage.module.css'

/** What has changed the user's beans. */
const BeanRecord = record({
  gjz: text.required(),
  add_date: text.required(),
  /** Negative where beans were spent. */
  jifen: textForm.or('0'),
  /** 2 for a task. */
  type: numericInteger.or(0),
})
type BeanRecord = RecordOf<typeof BeanRecord>

class BeanRecords extends PagedListModel<BeanRecord> {
  protected async loadPage(page: number) {
    const query = { uid: String(readUserId()), page, pagecount: 20 }
    return recordsOf(await apiGet('user/integral/detail', query, { signal: this.signal }), BeanRecord)
  }
}

class BeansDetailModel extends PageModel {
  readonly records = this.part(new BeanRecords())

  override start() {
    this.records.initData()
  }
}

const BeansDetailPage = ({ model }: { model: BeansDetailModel }) => (
  <PageFrame title="呼吸豆明细" onBack={() => model.back()} ownScroll>
    <PagedList
      model={model.records}
      className={cards.cards}
      emptyText="暂无数据"
      header={<p className={styles.note}>* 新获取的呼吸豆如果180天未使用将会过期</p>}
    >
      {(one) => <BeanChange key={`${one.add_date} ${one.gjz} ${one.jifen}`} {...one} />}
    </PagedList>
  </PageFrame>
)

const TASK = 2

function BeanChange({ gjz, add_date, jifen, type }: BeanRecord) {
  const isSpent = jifen.startsWith('-')
  return (
    <li className={styles.change}>
      <div>
        <h2>{type === TASK ? `任务 - ${gjz}` : gjz}</h2>
        <time>{add_date}</time>
      </div>
      <b data-spent={isSpent}>{isSpent ? jifen : `+${jifen}`}</b>
    </li>
  )
}

export default pageModule(BeansDetailModel, BeansDetailPage)
