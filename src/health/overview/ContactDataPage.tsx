import { CalendarDays, ChevronRight, CircleQuestionMark } from 'lucide-react'
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import cards from '../../ui/card.module.css'
import { BarChart } from '../../ui/chart'
import { AppButton, OutlinePillButton } from '../../ui/controls/buttons'
import { phrases } from '../../ui/phrases'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { ReportCard } from '../report/ReportCards'
import { ContactDataModel } from './ContactDataModel'
import styles from './ContactDataPage.module.css'
import { formatMonthDay, splitDuration } from './figures'
import { HealthScoreCard } from './HealthScoreCard'
import { IndicatorCard } from './IndicatorCard'
import { ComparedValues, NotedChart, PartTitle, Value, Values } from './parts'
import type { TrainingOverview, TrainingStatsSummary } from './records'
import { showPowerExplanationDialog } from './showPowerExplanationDialog'

function ContactDataPage({ model }: { model: ContactDataModel }) {
  const { name } = useModel(model)
  const { viewState, record: overview } = useModel(model.overview)
  const { viewState: indicatorState } = useModel(model.indicators)
  // While both load, or where both have failed, one says so for the whole page.
  const isAlike = !overview && viewState === indicatorState
  const loadingOrFailed = (
    <ViewStateBody
      model={model.overview}
      onRetry={() => (isAlike ? model.load() : model.overview.load())}
      empty={<EmptyView message="暂无数据" button={<TestButton model={model} />} />}
    >
      {() => null}
    </ViewStateBody>
  )
  return (
    <PageFrame title={name} onBack={() => model.back()}>
      {isAlike ? (
        loadingOrFailed
      ) : (
        <div className={cards.page}>
          {!overview && <ReportCard>{loadingOrFailed}</ReportCard>}
          {overview && <Power model={model} overview={overview} />}
          {overview && <Training model={model} training={overview.train_data} />}
          <IndicatorCard model={model.indicators} />
          <AirwayClearance model={model} />
          {overview && <Glossary note={overview.train_data?.note_data} />}
        </div>
      )}
    </PageFrame>
  )
}

function Power({ model, overview }: { model: ContactDataModel; overview: TrainingOverview }) {
  const { fighting_value: power = 0, test_data: test } = overview
  return (
    <>
      <section className={styles.power}>
        <header>
          <h2>我的功力</h2>
          <button type="button" aria-label="功力说明" onClick={showPowerExplanationDialog}>
            <CircleQuestionMark size={20} />
          </button>
          <strong className={styles.value}>{power}</strong>
        </header>
        <p className={styles.time}>
          最近测试时间 <span>{test?.create_time_title}</span>
        </p>
        <Values>
          <Value name="实际年龄(岁）">{test?.user?.age ?? 0}</Value>
          <Value name="肺年龄(岁)" main>
            {test?.lung_age ?? 0}
          </Value>
        </Values>
        <div className={styles.assessment}>
          <p>
            {phrases('您的肺功能健康评估已经优于')} <strong>{test?.score ?? 0}% </strong>
            {phrases('的参与者')}
          </p>
          {test?.text_result && <p>{phrases(test.text_result)}</p>}
        </div>
        <TestButton model={model} />
      </section>
      <HealthScoreCard test={test} person={model.args.person} />
    </>
  )
}

function TestButton({ model }: { model: ContactDataModel }) {
  return <OutlinePillButton onClick={() => model.goToTest()}>去测试获取最新呼吸数据</OutlinePillButton>
}

function Training({ model, training = {} }: { model: ContactDataModel; training?: TrainingStatsSummary }) {
  const { total_times_today: today = 0, total_times_yesterday: yesterday = 0, bar_data: days } = training
  const block = useScrolledTo()
  return (
    <div ref={block} className={styles.training}>
      <ReportCard
        title="我的训练"
        beside={<MoreButton onClick={() => model.openReports('trainings')}>训练报告</MoreButton>}
      >
        <Values>
          <Value name="总训练天数" unit="天">
            {training.total_days_all ?? 0}
          </Value>
          <Value name="连续训练天数" unit="天">
            {training.continuous_days ?? 0}
          </Value>
          <Value name="总训练次数" unit="次">
            {training.total_times_all ?? 0}
          </Value>
        </Values>
        <ComparedValues
          unit="次"
          label="昨日"
          current={{ name: '今日训练次数', value: today }}
          previous={{ name: '昨日训练次数', value: yesterday }}
        />
        <AppButton onClick={() => model.goToTraining()}>去进行呼吸训练</AppButton>
        <PartTitle icon={CalendarDays}>近7天呼吸训练</PartTitle>
        {!!days?.length && (
          <NotedChart note="训练次数">
            <BarChart
              label="训练次数"
              showValues
              bars={days.map(({ date_ts: day, value = 0 }) => ({
                label: day === undefined ? '错误' : formatMonthDay(day),
                value,
                colour: 'var(--gradient-blue)',
              }))}
            />
          </NotedChart>
        )}
      </ReportCard>
    </div>
  )
}

/** What has this ref comes into view once, when it's first shown: the page moves there in a second. */
function useScrolledTo() {
  const target = useRef<HTMLDivElement>(null)
  useLayoutEffect(() => {
    const scroller = target.current!.closest('main')!
    const before = scroller.scrollTop
    target.current!.scrollIntoView()
    if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
    const way = `0 ${scroller.scrollTop - before}px`
    scroller.firstElementChild!.animate(
      { translate: [way, '0 0'] },
      { duration: 1000, easing: 'ease-in-out' },
    )
  }, [])
  return target
}

/** An empty overview tells of no time at all; one that isn't there yet tells nothing. */
function AirwayClearance({ model }: { model: ContactDataModel }) {
  const { viewState, record } = model.overview
  const nothing = { duration_today_value: 0, duration_all_value: 0 }
  const spent = record ? record.train_data?.rct_data : nothing
  return (
    <ReportCard
      title="气道廓清"
      beside={<MoreButton onClick={() => model.openReports('therapies')}>廓清报告</MoreButton>}
    >
      {(record || viewState === 'empty') && (
        <Values>
          <Value name="今日气道廓清时长" main>
            <Duration seconds={spent?.duration_today_value} />
          </Value>
          <Value name="总廓清时长">
            <Duration seconds={spent?.duration_all_value} isTotal />
          </Value>
        </Values>
      )}
    </ReportCard>
  )
}

function Duration({ seconds, isTotal = false }: { seconds?: number; isTotal?: boolean }) {
  return splitDuration(seconds, isTotal).map(({ value, unit }) =>
    isTotal && value === 0 ? (
      <span key={unit} className={styles.underHour}>
        小于1小时
      </span>
    ) : (
      <span key={unit}>
        {value}
        <small>{unit}</small>
      </span>
    ),
  )
}

function Glossary({ note }: { note?: TrainingStatsSummary['note_data'] }) {
  if (!note?.definition) return null
  return (
    <section className={styles.glossary}>
      <h2>呼吸数据名称解释</h2>
      <dl>
        {note.definition.map(({ title, description }, at) => (
          <div key={at}>
            <dt>{title}</dt>
            <dd>{description}</dd>
          </div>
        ))}
      </dl>
      <h2>免责声明</h2>
      <p>{note.disclaimer}</p>
    </section>
  )
}

function MoreButton({ onClick, children }: { onClick: () => void; children: ReactNode }) {
  return (
    <button type="button" className={styles.more} onClick={onClick}>
      {children}
      <ChevronRight size={18} aria-hidden />
    </button>
  )
}

export default pageModule(ContactDataModel, ContactDataPage)
