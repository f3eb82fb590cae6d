/*
 * Shows how the last days of training went, with the newest lung test below. The page's model
 * loads the report as one part, and ViewStateBody gets that part to decide when the cards may be
 * drawn. Cards then shows whatever could be read, so a week without a test, or a test without a
 * week, still makes a page. Its last card leads on: back from the test, the model refreshes the
 * report.
 */
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { patients } from '../../session/patients'
import cards from '../../ui/card.module.css'
import { ScorePie } from '../../ui/chart'
import { AppButton } from '../../ui/controls/buttons'
import { Lungs } from '../../ui/icons/Lungs'
import { NetworkErrorView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { percentText } from '../../ui/texts/percentText'
import { useModel } from '../../ui/useModel'
import { HealthScoreCard } from '../overview'
import { ReportCard } from '../report/ReportCards'
import { type TrainedWeek, type WeeklyReport, WeeklyReportModel } from './WeeklyReportModel'
import styles from './WeeklyReportPage.module.css'

/** Of the kinds of training, in their order. */
const colours = ['#378eef', '#44d38c', '#ffb02e', '#777df0', '#ff8a65', '#4adadb', '#e573b5', '#9ccc65']

function WeeklyReportPage({ model }: { model: WeeklyReportModel }) {
  const { report } = model
  return (
    <PageFrame title="周报" onBack={() => model.back()}>
      <ViewStateBody model={report} onRetry={() => report.load()}>
        {() => report.record && <Cards model={model} report={report.record} />}
      </ViewStateBody>
    </PageFrame>
  )
}

/**
 * The place of the test is filled in any case. A test without pie data, or without a current
 * person, counts as none. The model reads the week before the test and stops at the first failure,
 * so a damaged report has no test; a retry is offered then, rather than an invitation that would
 * suggest none was done. In the pie, (num + 8) * 5 keeps a kind visible that was done 0 times: it
 * gets 40, and one done twice 50. A ninth kind takes the first colour again.
 */
function Cards({ model, report }: { model: WeeklyReportModel; report: WeeklyReport }) {
  const { week, test, isDamaged } = report
  const { current: person } = useModel(patients)
  return (
    <div className={cards.page}>
      {week && <Completion week={week} />}
      {!!week?.pie_data.length && (
        <ReportCard title="本周训练状况">
          <ScorePie
            sectors={week.pie_data.map(({ num, name }, at) => ({
              colour: colours[at % colours.length]!,
              length: (num + 8) * 5,
              value: `${num}次`,
              name,
            }))}
          />
        </ReportCard>
      )}
      {test?.pie_data?.length && person ? (
        <HealthScoreCard test={test} person={person} />
      ) : isDamaged ? (
        <ReportCard>
          <NetworkErrorView onRetry={() => model.report.load()} />
        </ReportCard>
      ) : (
        <ReportCard>
          <div className={styles.invitation}>
            <Lungs />
            <AppButton onClick={() => model.goToTest()}>去测试肺功能</AppButton>
          </div>
        </ReportCard>
      )}
    </div>
  )
}

/**
 * Either number may be missing: the rate then reads "--%", and the comparison is left out. The
 * sign is written apart from the number, so -5 gives 下降, "-" and the text for 5. A difference of 0
 * counts as a rise.
 */
function Completion({ week: { day, completion, lifting } }: { week: TrainedWeek }) {
  return (
    <ReportCard>
      <div className={styles.completion}>
        <p>
          近{day}天平均达标率 <strong>{completion === undefined ? '--%' : percentText(completion)}</strong>
        </p>
        {lifting !== undefined && (
          <p>
            比上次训练达标率{lifting < 0 ? '下降' : '提升'}了{' '}
            <strong>
              {lifting < 0 ? '-' : '+'}
              {percentText(Math.abs(lifting))}
            </strong>
          </p>
        )}
      </div>
    </ReportCard>
  )
}

export default pageModule(WeeklyReportModel, WeeklyReportPage)
