import { ChevronDown, ChevronRight } from 'lucide-react'
import type { ReactNode } from 'react'
import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { LastResultDial } from '../../ui/chart/LastResultDial'
import { StarRating } from '../../ui/controls/StarRating'
import { pickOption } from '../../ui/pickers/pickColumns'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { lookupText } from '../../ui/texts'
import { useModel } from '../../ui/useModel'
import { TrainModel } from '../breath'
import { greatestLoad } from '../training/startTraining'
import { Lungs } from './Lungs'
import type { Trainee } from './Trainee'
import { TrainingSetupModel } from './TrainingSetupModel'
import styles from './TrainingSetupScreen.module.css'
import { choices, type Direction } from './trainConfig'

function TrainingSetupScreen({ model }: { model: TrainingSetupModel }) {
  const { trainModel, trainee } = useModel(model)
  const direction = (value: Direction, name: string) => (
    <Tile
      chosen={trainModel === value}
      barred={model.isBarred(value)}
      onClick={() => model.chooseDirection(value)}
    >
      {name}
      <wbr />
      训练
    </Tile>
  )
  return (
    <PageFrame title={lookupText('breathTrain')} bar="band" onBack={() => model.back()}>
      <div className={styles.page}>
        <StartBanner model={model} />
        <section>
          <h2 className={styles.heading}>{lookupText('trainType')}</h2>
          <div className={styles.tiles}>
            {direction(4, lookupText('breatheOut'))}
            {direction(3, lookupText('breatheIn'))}
            <button type="button" className={styles.tile} onClick={() => model.openVibrationTherapy()}>
              <span>
                振动
                <wbr />
                正压通气
              </span>
              <ChevronRight size={18} aria-hidden />
            </button>
            <Tile chosen={trainModel === 5} onClick={() => model.chooseInhalerTraining()}>
              吸入给药
              <wbr />
              训练
            </Tile>
          </div>
        </section>
        <section className={styles.settings}>
          {trainModel !== 5 ? (
            <BreathSettings model={model} />
          ) : trainee ? (
            <InhalerSettings model={model} trainee={trainee} />
          ) : (
            <EmptyView message="请先选择联系人" />
          )}
        </section>
      </div>
    </PageFrame>
  )
}

/** All of it starts the training. */
function StartBanner({ model }: { model: TrainingSetupModel }) {
  const last = model.trainee?.lastTraining
  const inhaling = (last?.train_model ?? model.trainModel) !== TrainModel.exhaleTraining
  return (
    <div className={styles.banner}>
      <button type="button" className={styles.start} onClick={() => model.begin()}>
        <span>{lookupText('begin')}</span>
        <Lungs />
      </button>
      <LastResultDial litres={last?.ToVol} inhaling={inhaling} />
    </div>
  )
}

interface TileProps {
  chosen: boolean
  /** The trainer can't do it. */
  barred?: boolean
  onClick: () => void
  children: ReactNode
}

function Tile({ chosen, barred, onClick, children }: TileProps) {
  return (
    <button
      type="button"
      className={styles.tile}
      aria-pressed={chosen}
      data-barred={barred}
      onClick={onClick}
    >
      <span>{children}</span>
    </button>
  )
}

function BreathSettings({ model }: { model: TrainingSetupModel }) {
  const { level, trainType, load, breathCount } = model.config
  const mode = (value: 1 | 2, name: string) => {
    const choose = () => {
      model.choose({ trainType: value })
      model.warnOfPlan()
    }
    return (
      <Tile chosen={trainType === value} onClick={choose}>
        {name}
      </Tile>
    )
  }
  return (
    <>
      <Setting name={lookupText('trainModel')}>
        <div className={styles.modes}>
          {mode(2, lookupText('manual'))}
          {mode(1, lookupText('outa'))}
        </div>
      </Setting>
      {trainType === 1 ? (
        <Setting name={lookupText('difficulty')}>
          <StarRating
            size={24}
            value={level}
            onChange={(stars) => model.choose({ level: stars })}
            label={lookupText('difficulty')}
          />
        </Setting>
      ) : (
        <PickedSetting
          name={lookupText('trainImpedance')}
          value={`${load}cmH2O`}
          onPick={() => pickNumber(model, 'load', 'cmH2O', greatestLoad())}
        />
      )}
      <PickedSetting
        name={lookupText('trainNum')}
        value={breathCount}
        onPick={() => pickNumber(model, 'breathCount', '次')}
      />
    </>
  )
}

async function pickNumber(
  model: TrainingSetupModel,
  name: 'load' | 'breathCount',
  unit: string,
  most: number = choices[name][1],
) {
  const [least] = choices[name]
  const texts = Array.from({ length: most - least + 1 }, (_, at) => `${at + least} ${unit}`)
  const picked = pickOption(lookupText('selected'), texts, model.config[name] - least)
  model.warnOfPlan()
  const at = await picked
  if (at !== undefined) model.choose({ [name]: at + least })
}

function InhalerSettings({ model, trainee }: { model: TrainingSetupModel; trainee: Trainee }) {
  const { inhalers } = trainee
  return (
    <ViewStateBody
      model={inhalers}
      onRetry={() => inhalers.load()}
      empty={<EmptyView message="暂无吸入装置" onRefresh={() => inhalers.load()} />}
    >
      {() => {
        const names = inhalers.record!.map(({ name }) => name)
        const { name, medicine, target_load_level } = inhalers.record![model.selectedInhaler]!
        const pick = async () => {
          const at = await pickOption(lookupText('selected'), names, model.selectedInhaler)
          if (at !== undefined) model.chooseInhaler(at)
        }
        return (
          <>
            <PickedSetting name="选择吸入装置" value={name} onPick={pick} />
            <p className={styles.about}>吸入药物: {medicine}</p>
            <p className={styles.about}>阻力级别: {target_load_level}</p>
          </>
        )
      }}
    </ViewStateBody>
  )
}

function Setting({ name, children }: { name: string; children: ReactNode }) {
  return (
    <div className={styles.setting}>
      <span>{name}</span>
      {children}
    </div>
  )
}

function PickedSetting({ name, value, onPick }: { name: string; value: ReactNode; onPick: () => void }) {
  return (
    <button type="button" className={styles.setting} onClick={onPick}>
      <span>{name}</span>
      <span className={styles.value}>
        {value}
        <ChevronDown size={20} aria-hidden />
      </span>
    </button>
  )
}

export default pageModule(TrainingSetupModel, TrainingSetupScreen)
