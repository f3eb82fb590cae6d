import type { ReactNode } from 'react'
import { ChartView } from '../../ui/chart'
import { AppButton } from '../../ui/controls/buttons'
import { lookupText } from '../../ui/texts'
import { useModel, useModelByFrame } from '../../ui/useModel'
import type { Inhalation } from './Inhalation'
import { needsPress } from './InhalerDevice'
import type { InhalerPageModel } from './InhalerPageModel'

interface Props {
  // biome-ignore lint/suspicious/noExplicitAny: whatever the page takes and answers
  readonly model: InhalerPageModel<any, any>
  /** Further figures beside those of the inhalation. */
  readonly children?: ReactNode
}

/** An inhalation as it's measured: its figures, its curve over what it aims at, the press and what to do. */
export function InhalationView({ model, children }: Props) {
  const { inhalation, chart, device, instruction } = useModel(model)
  return (
    <>
      <Figures inhalation={inhalation}>{children}</Figures>
      <ChartView chart={chart} label="吸气流速曲线" />
      {needsPress(device) && <Press inhalation={inhalation} />}
      <p>{instruction}</p>
    </>
  )
}

/** Redraws as the patient inhales, which the rest of the page needn't. */
function Figures({ inhalation, children }: { inhalation: Inhalation; children?: ReactNode }) {
  const { figures, held } = useModelByFrame(inhalation)
  return (
    <dl>
      <dt>{lookupText('youxiaoshijian')}</dt>
      <dd>{figures.eit}</dd>
      <dt>{lookupText('youxiaoxiqirongji')}</dt>
      <dd>{figures.eiv.toFixed(2)}</dd>
      <dt>{lookupText('xiqihoubingqishijian')}</dt>
      <dd>{held}</dd>
      {children}
    </dl>
  )
}

function Press({ inhalation }: { inhalation: Inhalation }) {
  const { confirmed, shownDelay } = useModelByFrame(inhalation)
  if (confirmed) return <p>手口协调时间为 {shownDelay}s</p>
  return (
    <p>
      缓慢深吸气的同时点击"确认"按钮
      <AppButton onClick={() => inhalation.confirmPress()}>确认</AppButton>
    </p>
  )
}
