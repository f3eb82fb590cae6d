import { AudioWaveform, Gauge, Minus, Plus } from 'lucide-react'
import { type ReactNode, useEffect, useRef } from 'react'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { ChartView } from '../../ui/chart'
import { AppButton, ChoiceButton } from '../../ui/controls/buttons'
import { useModel } from '../../ui/useModel'
import type { VibrationTherapy } from './VibrationTherapy'
import { VibrationTherapyModel } from './VibrationTherapyModel'
import styles from './VibrationTherapyScreen.module.css'

function VibrationTherapyScreen({ model }: { model: VibrationTherapyModel }) {
  return (
    <PageFrame
      title="振动正压通气"
      bar="band"
      onBack={() => model.back()}
      footer={<StartButton model={model} />}
    >
      <Readings therapy={model.therapy} />
      <Settings model={model} />
      <Method />
    </PageFrame>
  )
}

function StartButton({ model }: { model: VibrationTherapyModel }) {
  const { state } = useModel(model.therapy)
  return (
    <AppButton onClick={() => model.startOrStop()}>
      {state === 'running' ? '结束振动正压通气' : '开始振动正压通气'}
    </AppButton>
  )
}

/** Redraws ten times a second, which the rest of the page needn't. */
function Readings({ therapy }: { therapy: VibrationTherapy }) {
  const { state, statistics, seconds, exhalations, sweep } = useModel(therapy)
  const { PkSIn, FEV1, PkVol, ToVol, AvVol } = statistics.figures()
  const top = useRef<HTMLDListElement>(null)
  useEffect(() => {
    if (state === 'running') top.current?.scrollIntoView({ behavior: 'smooth' })
  }, [state])
  return (
    <>
      <dl className={styles.header} ref={top}>
        <Figure name="振动频率" value={statistics.frequency} unit="HZ" />
        <Figure name="训练时间" value={seconds} unit="s" />
      </dl>
      <section className={styles.wave}>
        <dl className={styles.statistics}>
          <Pressure name="最大压力" value={PkSIn} />
          <Pressure name="最小压力" value={FEV1} />
          <Pressure name="最大振幅" value={PkVol} />
          <Pressure name="最小振幅" value={ToVol} />
          <Pressure name="平均振幅" value={AvVol} />
          <Statistic name="呼气次数" value={exhalations} unit="次" />
        </dl>
        <ChartView chart={sweep.chart} label="压力曲线" className={styles.chart} />
        <p className={styles.hint}>曲线尽量保持在蓝色区域</p>
      </section>
    </>
  )
}

function Figure({ name, value, unit }: { name: string; value: number; unit: string }) {
  return (
    <div>
      <dt>{name}</dt>
      <dd>
        {value ? value.toFixed(1) : '--'}
        <span>{unit}</span>
      </dd>
    </div>
  )
}

function Pressure({ name, value }: { name: string; value: number }) {
  return <Statistic name={name} value={value ? Math.round(value) : '--'} unit="cmH2O" />
}

function Statistic({ name, value, unit }: { name: string; value: number | string; unit: string }) {
  return (
    <div>
      <dt>{name}:</dt>
      <dd>
        {value}
        <span>{unit}</span>
      </dd>
    </div>
  )
}

const modes = [
  [1, '自动'],
  [0, '手动'],
] as const

function Settings({ model }: { model: VibrationTherapyModel }) {
  const { mode, level, frequency } = useModel(model).settings
  return (
    <section className={styles.settings}>
      <div className={styles.modes}>
        {modes.map(([value, name]) => (
          <ChoiceButton key={value} chosen={mode === value} onClick={() => model.chooseMode(value)}>
            {name}
          </ChoiceButton>
        ))}
      </div>
      <Stepper
        name="阻力级别"
        icon={<Gauge />}
        value={`${level}档`}
        onStep={(step) => model.changeLevel(step)}
      />
      {mode === 0 && (
        <Stepper
          name="振动频率"
          icon={<AudioWaveform />}
          value={`${frequency}HZ`}
          onStep={(step) => model.changeFrequency(step)}
        />
      )}
    </section>
  )
}

interface StepperProps {
  name: string
  icon: ReactNode
  value: string
  onStep: (step: 1 | -1) => void
}

function Stepper({ name, icon, value, onStep }: StepperProps) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset can't be laid out like this
    <div className={styles.stepper} role="group" aria-label={name}>
      <span className={styles.name}>
        {icon}
        {name}
      </span>
      <div className={styles.steps}>
        <button type="button" aria-label="减少" onClick={() => onStep(-1)}>
          <Minus />
        </button>
        <output>{value}</output>
        <button type="button" aria-label="增加" onClick={() => onStep(1)}>
          <Plus />
        </button>
      </div>
    </div>
  )
}

function Method() {
  return (
    <section className={styles.method}>
      <h2>振动正压通气训练方法</h2>
      <ol>
        <li>
          使用<strong>喉咙发力</strong>，不要使用脸颊发力，可将咬嘴适度深入嘴巴内
        </li>
        <li>
          深吸一口气（勿尽全力），<strong>屏气2~3秒；持续缓慢呼气3~4秒；</strong>
        </li>
        <li>
          每训练10口气，进行<strong>呵气咳嗽3次，</strong>促进廓清，<strong>每次训练2~4组</strong>
        </li>
        <li>建议压力为10-20cmH2O（即训练的曲线尽量落在蓝色区域内）</li>
      </ol>
    </section>
  )
}

export default pageModule(VibrationTherapyModel, VibrationTherapyScreen)
