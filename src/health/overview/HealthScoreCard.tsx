import { Frown, Laugh, Meh, Smile } from 'lucide-react'
import { openPage } from '../../navigation/navigator'
import type { PatientProfile } from '../../session/PatientProfile'
import { ScorePie } from '../../ui/chart'
import { OutlinePillButton } from '../../ui/controls/buttons'
import { ReportDocumentPage } from '../pages'
import { ReportCard } from '../report/ReportCards'
import { type ScoreGrade, scoreGrade } from './figures'
import styles from './HealthScoreCard.module.css'
import type { LungTestSummary } from './records'

const colours = ['#777df0', '#4adadb', '#44d38c']
const faces = { great: Laugh, fine: Smile, not_good: Meh, bad: Frown }

/** The health score of a lung-function test: its three parts, what they mean, and the way to the whole assessment. */
export function HealthScoreCard({ test, person }: { test?: LungTestSummary; person: PatientProfile }) {
  const { pie_data: parts = [], group_key: groupKey } = test ?? {}
  if (!parts.length) return null
  return (
    <ReportCard>
      <div className={styles.scores}>
        <ScorePie
          sectors={parts.slice(0, 3).map(({ value = 0, title }, at) => ({
            colour: colours[at]!,
            length: value * 10,
            value: (
              <>
                <GradeIcon grade={scoreGrade(value)} />
                {value.toFixed(1)}分
              </>
            ),
            name: title,
          }))}
        />
        {groupKey && (
          <OutlinePillButton onClick={() => openPage(ReportDocumentPage, { groupKey, person })}>
            详细报告
          </OutlinePillButton>
        )}
      </div>
      <ul className={styles.legend}>
        <Grade grade="great">优秀 7.5～10分</Grade>
        <Grade grade="fine">健康 5～7.4分</Grade>
        <Grade grade="not_good">亚健康 2.4～4.9分</Grade>
        <Grade grade="bad">异常 0～2.3分</Grade>
      </ul>
    </ReportCard>
  )
}

function Grade({ grade, children }: { grade: ScoreGrade; children: string }) {
  return (
    <li>
      <GradeIcon grade={grade} />
      {children}
    </li>
  )
}

function GradeIcon({ grade }: { grade: ScoreGrade }) {
  const Face = faces[grade]
  return <Face className={styles.grade} data-grade={grade} size="1.25em" aria-hidden />
}
