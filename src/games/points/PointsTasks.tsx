import { Check } from 'lucide-react'
import { SmallTag } from '../../ui/controls/SmallTag'
import { Bean } from '../../ui/emblems/Bean'
import { phrases } from '../../ui/phrases'
import type { RecordViewModel } from '../../ui/states/RecordViewModel'
import { useModel } from '../../ui/useModel'
import { Loaded, MoreButton, Section } from '../shared/Section'
import { isOpenTask, openTaskDestination } from './openTaskDestination'
import type { PointsTask } from './PointsTask'
import styles from './PointsTasks.module.css'
import { TaskEmblem } from './TaskEmblem'

interface PointsTasksProps {
  model: RecordViewModel<readonly PointsTask[]>
  onRetry: () => void
  onMore: () => void
}

/** What the user can do for beans. */
export function PointsTasks({ model, onRetry, onMore }: PointsTasksProps) {
  const { record } = useModel(model)
  if (record?.length === 0) return null
  return (
    <Section title="完成任务得呼吸豆" aside={<MoreButton onClick={onMore}>查看已完成任务</MoreButton>}>
      <Loaded model={model} onRetry={onRetry}>
        {(tasks) => (
          <ol className={styles.tasks}>
            {tasks.map((task) => (
              <li key={task.id}>
                <Task task={task} />
              </li>
            ))}
          </ol>
        )}
      </Loaded>
    </Section>
  )
}

const wrong = '返回数据错误'

function Task({ task }: { task: PointsTask }) {
  const { type, describe = wrong, attr, completed_num = 0 } = task
  const isOpen = isOpenTask(task)
  return (
    <button
      type="button"
      className={styles.task}
      disabled={!isOpen}
      onClick={() => openTaskDestination(task)}
    >
      {isOpen ? (
        <TaskEmblem isSpecial={type !== 1} size={44} />
      ) : (
        <span className={styles.icon} data-tone="green">
          <Check size={24} aria-hidden />
        </span>
      )}
      <span className={styles.title}>{phrases(describe)}</span>
      <SmallTag
        title={
          <>
            <Bean /> +{attr?.reward ?? wrong}
          </>
        }
      />
      <span className={styles.progress}>
        进度{completed_num}/{attr?.num ?? 0}
      </span>
    </button>
  )
}
