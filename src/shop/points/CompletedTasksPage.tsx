import { ListChecks } from 'lucide-react'
import { apiGet, recordsOf } from '../../api'
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { isLoggedIn } from '../../session/session'
import cards from '../../ui/card.module.css'
import { PagedList } from '../../ui/lists/PagedList'
import { PagedListModel } from '../../ui/lists/PagedListModel'
import { CompletedTask } from './CompletedTask'
import styles from './CompletedTasksPage.module.css'

/** It comes whole. */
class CompletedTasks extends PagedListModel<CompletedTask> {
  protected async loadPage() {
    if (!isLoggedIn()) return []
    const reply = await apiGet('user/task/completelist', undefined, { signal: this.signal })
    return { items: recordsOf(reply, CompletedTask), complete: true }
  }
}

class CompletedTasksModel extends PageModel {
  readonly tasks = this.part(new CompletedTasks())

  override start() {
    this.tasks.initData()
  }
}

const CompletedTasksPage = ({ model }: { model: CompletedTasksModel }) => (
  <PageFrame title="已完成任务" onBack={() => model.back()} ownScroll>
    <PagedList model={model.tasks} className={cards.cards} emptyText="暂无数据">
      {(task) => <CompletedTaskCard key={task.id} {...task} />}
    </PagedList>
  </PageFrame>
)

const UNKNOWN = '返回数据错误'

function CompletedTaskCard({ task, attr }: CompletedTask) {
  const { num = '0', reward = UNKNOWN } = attr ?? {}
  return (
    <li className={styles.task}>
      <span className={styles.icon} data-tone="orange">
        <ListChecks size={24} aria-hidden />
      </span>
      <div className={styles.texts}>
        <div>
          <p>{task?.describe ?? UNKNOWN}</p>
          <p className={styles.figures}>
            <span>
              完成度：<b>{num}</b>/{num}
            </span>
            <span>
              呼吸豆 <b>{reward}</b>
            </span>
          </p>
        </div>
        <span className={styles.done}>已完成</span>
      </div>
    </li>
  )
}

export default pageModule(CompletedTasksModel, CompletedTasksPage)
