import { ChevronRight } from 'lucide-react'
import { isTrainerBarred } from '../../device'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { lookupText } from '../../platform/texts'
import { ChoiceButton } from '../../ui/controls/buttons'
import { SettingsRow } from '../../ui/controls/SettingsRow'
import { StarRating } from '../../ui/controls/StarRating'
import { Lungs } from '../../ui/icons/Lungs'
import { chooseOption } from '../../ui/pickers/chooseOnWheels'
import { EmptyView } from '../../ui/states/StateViews'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { TrainModel } from '../breath'
import type { TrainingDirection } from '../pages'
import { greatestLoad } from '../training/startTraining'
import { LastResultDial } from './LastResultDial'
import type { Inhalers } from './Trainee'
import { TrainingSetupModel } from './TrainingSetupModel'
import styles from './TrainingSetupScreen.module.css'
import { choices } from './trainConfig'

function TrainingSetupScreen({ model }: { model: TrainingSetupModel }) {
  const { chosen, trainee } = useModel(model)
  return (
    <PageFrame title={lookupText('breathTrain')} bar="band" onBack={() => model.back()}>
      <div className={styles.page}>
        <StartBanner model={model} />
        <section>
          <h2 className={styles.heading}>{lookupText('trainType')}</h2>
          <div className={styles.types}>
            <DirectionButton model={model} direction={4} name={lookupText('breatheOut')} />
            <DirectionButton model={model} direction={3} name={lookupText('breatheIn')} />
            <ChoiceButton onClick={() => model.openVibrationTherapy()}>
              <span>
                振动
                <wbr />
                正压通气
              </span>
              <ChevronRight size={18} aria-hidden />
            </ChoiceButton>
            <ChoiceButton chosen={chosen === 'inhaler'} onClick={() => model.chooseInhalerTraining()}>
              <span>
                吸入给药
                <wbr />
                训练
              </span>
            </ChoiceButton>
          </div>
        </section>
        <section className={styles.settings}>
          {chosen !== 'inhaler' ? (
            <BreathSettings model={model} />
          ) : trainee ? (
            <InhalerSettings inhalers={trainee.inhalers} />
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
  const inhaling = (last?.train_model ?? model.chosen) !== TrainModel.exhaleTraining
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

interface DirectionProps {
  model: TrainingSetupModel
  direction: TrainingDirection
  name: string
}

function DirectionButton({ model, direction, name }: DirectionProps) {
  return (
    <ChoiceButton
      chosen={model.chosen === direction}
      data-barred={isTrainerBarred(direction === 3 ? 'inhale' : 'exhale')}
      onClick={() => model.chooseDirection(direction)}
    >
      <span>
        {name}
        <wbr />
        训练
      </span>
    </ChoiceButton>
  )
}

const modes = [
  [2, 'manual'],
  [1, 'outa'],
] as const

function BreathSettings({ model }: { model: TrainingSetupModel }) {
  const { level, trainType, load, breathCount } = model.config
  return (
    <>
      <SettingsRow
        divider
        title={lookupText('trainModel')}
        trailing={
          <div className={styles.modes}>
            {modes.map(([mode, name]) => (
              <ChoiceButton key={mode} chosen={trainType === mode} onClick={() => model.chooseMode(mode)}>
                {lookupText(name)}
              </ChoiceButton>
            ))}
          </div>
        }
      />
      {trainType === 1 ? (
        <SettingsRow
          divider
          title={lookupText('difficulty')}
          trailing={
            <StarRating
              size={24}
              value={level}
              onChange={(stars) => model.choose({ level: stars })}
              label={lookupText('difficulty')}
            />
          }
        />
      ) : (
        <SettingsRow
          divider
          title={lookupText('trainImpedance')}
          text={<strong>{load}cmH2O</strong>}
          onClick={() => chooseNumber(model, 'load', 'cmH2O', greatestLoad())}
        />
      )}
      <SettingsRow
        title={lookupText('trainNum')}
        text={<strong>{breathCount}</strong>}
        onClick={() => chooseNumber(model, 'breathCount', '次')}
      />
    </>
  )
}

async function chooseNumber(
  model: TrainingSetupModel,
  name: 'load' | 'breathCount',
  unit: string,
  most: number = choices[name][1],
) {
  const [least] = choices[name]
  const texts = Array.from({ length: most - least + 1 }, (_, at) => `${at + least} ${unit}`)
  const choosing = chooseOption(lookupText('selected'), texts, model.config[name] - least)
  model.warnOfPlan()
  const at = await choosing
  if (at !== undefined) model.choose({ [name]: at + least })
}

function InhalerSettings({ inhalers }: { inhalers: Inhalers }) {
  const retry = () => inhalers.load()
  return (
    <ViewStateBody
      model={inhalers}
      onRetry={retry}
      empty={<EmptyView message="暂无吸入装置" onRefresh={retry} />}
    >
      {() => {
        const { record = [], selected, chosen } = inhalers
        const { name, medicine, target_load_level } = chosen!
        const choose = async () => {
          const names = record.map((inhaler) => inhaler.name)
          const at = await chooseOption(lookupText('selected'), names, selected)
          if (at !== undefined) inhalers.select(at)
        }
        return (
          <>
            <SettingsRow title="选择吸入装置" text={<strong>{name}</strong>} onClick={choose} />
            <p className={styles.about}>吸入药物: {medicine}</p>
            <p className={styles.about}>阻力级别: {target_load_level}</p>
          </>
        )
      }}
    </ViewStateBody>
  )
}

export default pageModule(TrainingSetupModel, TrainingSetupScreen)
