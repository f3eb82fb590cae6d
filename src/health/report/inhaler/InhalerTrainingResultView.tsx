import { FigureName } from '../../../measure/inhaler'
import { lookupText } from '../../../platform/texts'
import { LoadedReport, ReportCard } from '../ReportCards'
import {
  ALERT_RED,
  type InhalerTrainingResultModel,
  type Maneuver,
  maneuverFigures,
} from './InhalerTrainingResultModel'
import styles from './InhalerTrainingResultView.module.css'

export function InhalerTrainingResultView({ model }: { model: InhalerTrainingResultModel }) {
  return (
    <LoadedReport model={model}>
      {({ maneuvers, count }) => (
        <>
          <ReportCard>
            <dl className={styles.summary}>
              <div>
                <dt>{lookupText('xunlianyaowu')}</dt>
                <dd>{maneuvers[0]!.apparatus?.name}</dd>
              </div>
              <div>
                <dt>{lookupText('xunliancishu')}</dt>
                <dd>{count}</dd>
              </div>
            </dl>
          </ReportCard>
          {maneuvers.map((maneuver, at) => (
            <ManeuverResultCard key={at} index={at} maneuver={maneuver} scale={scaleOf(maneuvers)} />
          ))}
        </>
      )}
    </LoadedReport>
  )
}

interface Scale {
  /** In samples. */
  readonly longest: number
  /** In L/s. */
  readonly strongest: number
}

/** Of all inhalations of the training, so that they can be compared. */
function scaleOf(maneuvers: readonly Maneuver[]): Scale {
  const curves = maneuvers.flatMap(({ breath }) => breath?.curves ?? [])
  return {
    longest: Math.max(1, ...curves.map(({ length }) => length)),
    strongest: Math.max(0.5, ...curves.flat()),
  }
}

function ManeuverResultCard({ index, maneuver, scale }: { index: number; maneuver: Maneuver; scale: Scale }) {
  const { score, breath, result, suggestion } = maneuver
  const failed = score <= 0
  return (
    <ReportCard>
      <div className={styles.head}>
        <h2 className={styles.badge} style={{ color: failed ? ALERT_RED : undefined }}>
          第{index + 1}次
        </h2>
        {!!breath?.curves.length && (
          <FlowCurve flows={breath.curves} scale={scale} colour={failed ? ALERT_RED : '#34bbfd'} />
        )}
      </div>
      <dl className={styles.figures}>
        {maneuverFigures(maneuver).map(({ label, value, unit, colour }) => (
          <div key={label}>
            <dt>
              <FigureName>{label}</FigureName>
            </dt>
            <dd style={{ color: colour }}>
              {value}
              <wbr />
              <small>{unit}</small>
            </dd>
          </div>
        ))}
      </dl>
      <div className={styles.verdict}>
        <p>{result}</p>
        {suggestion && <p>建议: {suggestion}</p>}
      </div>
    </ReportCard>
  )
}

interface CurveProps {
  readonly flows: readonly (readonly number[])[]
  readonly scale: Scale
  readonly colour: string
}

function FlowCurve({ flows, scale: { longest, strongest }, colour }: CurveProps) {
  const lines = flows.map((breath) => breath.map((flow, at) => `${at} ${strongest - flow}`).join('L'))
  return (
    <svg viewBox={`0 0 ${longest} ${strongest}`} preserveAspectRatio="none" role="img" aria-label="吸气曲线">
      <path d={lines.map((line) => `M${line}`).join('')} stroke={colour} />
    </svg>
  )
}
