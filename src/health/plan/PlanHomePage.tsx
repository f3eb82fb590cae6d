import {
  AlarmClock,
  Bed,
  ClipboardCheck,
  Flower2,
  Footprints,
  type LucideIcon,
  Moon,
  PersonStanding,
  SquarePen,
  Wind,
} from 'lucide-react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { AppButton } from '../../ui/controls/buttons'
import { SmallSwitch } from '../../ui/controls/SmallSwitch'
import { phrases } from '../../ui/phrases'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { DayStrip } from './DayStrip'
import { PlanHomeModel } from './PlanHomeModel'
import styles from './PlanHomePage.module.css'
import type { PlanRecord, PlanRecordList } from './PlanRecord'
import { checkInTime, planProgressText } from './planRules'

function PlanHomePage({ model }: { model: PlanHomeModel }) {
  const { shown, args } = useModel(model)
  const { week, day } = useModel(shown)
  return (
    <PageFrame
      title="健康生活"
      bar="blue"
      onBack={() => model.back()}
      actions={
        <>
          {args.hasWeeklyReport && (
            <button type="button" className={styles.action} onClick={() => model.openWeeklyReport()}>
              <span>周报</span>
            </button>
          )}
          <button type="button" className={styles.action} onClick={() => model.invite()}>
            <span>邀朋友一起锻炼</span>
          </button>
        </>
      }
    >
      {week && (
        <header className={styles.header}>
          <h2 className={styles.day}>{phrases(dayTitle(day))}</h2>
          <p className={styles.note}>{phrases(`每日完成度≥${week.threshold}%可获得呼吸豆奖励`)}</p>
          <DayStrip days={week.days} selected={day} onSelect={(date) => model.choose(date)} />
          <p className={styles.note}>{phrases('请明日进入此页领取今日奖励，如不领取奖励自动消失')}</p>
        </header>
      )}
      <ViewStateBody
        model={shown}
        onRetry={() => shown.load()}
        empty={<EmptyView message="暂无计划" onRefresh={() => shown.load()} />}
      >
        {() => <Tasks model={model} tasks={shown.record!.tasks} />}
      </ViewStateBody>
    </PageFrame>
  )
}

/** "2026.3.9  星期一". */
function dayTitle(day: string): string {
  const date = new Date(`${day}T00:00`)
  const numbers = [date.getFullYear(), date.getMonth() + 1, date.getDate()].join('.')
  return `${numbers}  星期${'日一二三四五六'[date.getDay()]}`
}

function Tasks({ model, tasks }: { model: PlanHomeModel; tasks: PlanRecordList }) {
  const canOpen = !!checkInTime(model.shown.day)
  return (
    <div className={cards.page}>
      <section className={styles.settings}>
        <p>已有{tasks.plan_total_number ?? 0}人在使用</p>
        <span>
          开启提醒
          <SmallSwitch
            label="开启提醒"
            value={tasks.main_remind_status === 1}
            onChange={(isOn) => model.switchReminders(isOn)}
          />
        </span>
        <button type="button" onClick={() => model.editPlan()}>
          编辑计划
          <SquarePen size={18} aria-hidden />
        </button>
      </section>
      {tasks.data?.map((task, at) => (
        <TaskCard key={task.id ?? at} task={task} disabled={!canOpen} onClick={() => model.openTask(task)} />
      ))}
      <section className={styles.suggestion}>
        <h2>留下您的想法或建议</h2>
        <textarea
          rows={3}
          aria-label="留下您的想法或建议"
          value={model.suggestion}
          onChange={(event) => model.write(event.target.value)}
        />
        <AppButton onClick={() => model.sendSuggestion()}>发送</AppButton>
      </section>
    </div>
  )
}

const icons: Record<number, [LucideIcon, tone: string]> = {
  1: [Wind, 'blue'],
  2: [Bed, 'violet'],
  3: [AlarmClock, 'orange'],
  4: [Footprints, 'green'],
  5: [PersonStanding, 'orange'],
  6: [Moon, 'violet'],
  7: [Flower2, 'green'],
}

function TaskCard({ task, ...button }: { task: PlanRecord; disabled: boolean; onClick: () => void }) {
  const { plan_type = 0, plan_name, description } = task.setting ?? {}
  const [Icon, tone] = icons[plan_type] ?? [ClipboardCheck, 'blue']
  const isDone = task.is_complete === 1
  return (
    <button type="button" className={styles.task} data-done={isDone} {...button}>
      <span className={styles.icon} data-tone={tone}>
        <Icon size={22} aria-hidden />
      </span>
      <span className={styles.texts}>
        <span>
          <b>{phrases(plan_name)}</b>
          <b>{planProgressText(task)}</b>
        </span>
        <span>
          {phrases(description)}
          {isDone && <span className={styles.done}>今日已完成</span>}
        </span>
      </span>
    </button>
  )
}

export default pageModule(PlanHomeModel, PlanHomePage)
