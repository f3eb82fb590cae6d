import { CircleQuestionMark, Hourglass, Timer } from 'lucide-react'
import type { ReactNode } from 'react'
import { lookupText } from '../../../platform/texts'
import { ChartView } from '../../../ui/chart'
import { AppButton } from '../../../ui/controls/buttons'
import { InhalationIcon } from '../../../ui/icons/InhalationIcon'
import { showAppDialog } from '../../../ui/overlays/appDialog'
import { useModel, useModelByFrame } from '../../../ui/useModel'
import { FigureName } from '../Figure'
import { needsPress } from '../InhalerDevice'
import type { Inhalation } from './Inhalation'
import styles from './InhalationView.module.css'
import type { InhalerPageModel } from './InhalerPageModel'

interface Props {
  readonly model: InhalerPageModel<unknown>
  /** Sets the figures off in light blue. */
  readonly tinted?: boolean
  /** Further `FigureCard`s beside those of the inhalation. */
  readonly children?: ReactNode
}

/** An inhalation as it's measured: its figures, its curve over what it aims at, the press and what to do. */
export function InhalationView({ model, tinted, children }: Props) {
  const { inhalation, chart, device, instruction } = useModel(model)
  return (
    <div className={styles.page}>
      <dl className={styles.figures} data-tinted={tinted}>
        <MeasuredFigures inhalation={inhalation} />
        {children}
      </dl>
      <div className={styles.chart}>
        <ChartView chart={chart} label="吸气流速曲线" />
      </div>
      {needsPress(device) && <Press inhalation={inhalation} />}
      <p className={styles.instruction}>{instruction}</p>
    </div>
  )
}

/** Redraws as the patient inhales, which the rest of the page needn't. */
function MeasuredFigures({ inhalation }: { inhalation: Inhalation }) {
  const { figures, held } = useModelByFrame(inhalation)
  return (
    <>
      <FigureCard
        icon={<Timer />}
        value={<Seconds value={figures.eit} />}
        name={lookupText('youxiaoshijian')}
        help="您的吸气流速在线内的时间为最佳吸气时间"
      />
      <FigureCard
        icon={<InhalationIcon />}
        value={figures.eiv.toFixed(2)}
        name={lookupText('youxiaoxiqirongji')}
        help="您在最佳吸气时间内一共吸入的空气容积"
      />
      <FigureCard icon={<Hourglass />} value={held} name={lookupText('xiqihoubingqishijian')} />
    </>
  )
}

/** "1.5" takes as much room as "1.52", or icon and number would tremble while it counts. */
function Seconds({ value }: { value: number }) {
  const text = String(value)
  return (
    <span>
      {text}
      {value > 0 && <span className={styles.room}>{value.toFixed(2).slice(text.length)}</span>}
    </span>
  )
}

interface FigureCardProps {
  readonly icon?: ReactNode
  readonly value: ReactNode
  readonly name: string
  /** A tap on the figure explains it. */
  readonly help?: string
}

export function FigureCard({ icon, value, name, help }: FigureCardProps) {
  return (
    <div className={styles.figure}>
      <dt>
        {help ? (
          <button type="button" onClick={() => showAppDialog({ message: help, buttonMode: 1 })}>
            <FigureName>{name}</FigureName>
            <CircleQuestionMark aria-label="说明" />
          </button>
        ) : (
          <FigureName>{name}</FigureName>
        )}
      </dt>
      <dd>
        {icon}
        {value}
      </dd>
    </div>
  )
}

function Press({ inhalation }: { inhalation: Inhalation }) {
  const { confirmed, shownDelay, end } = useModelByFrame(inhalation)
  return (
    <div className={styles.press}>
      {confirmed ? (
        <p role="status">手口协调时间为 {shownDelay}s</p>
      ) : (
        <>
          <p>
            缓慢深吸气的同时
            <wbr />
            点击"确认"按钮
          </p>
          <AppButton disabled={!!end} onClick={() => inhalation.confirmPress()}>
            确认
          </AppButton>
        </>
      )}
    </div>
  )
}
