/*
 * Lets someone play patient, wearer and bad luck for the simulated devices by hand. The controls
 * keep no state of their own: they show what `simulation`, `central` and the devices hold, and
 * write changes straight back to them. `SimulatorPanel` subscribes to the two models for all its
 * sections and hands down the connected trainer, without which the trainer's buttons are disabled.
 */
import { useModel } from '../../ui/useModel'
import { patients } from './breaths'
import type { SimulatedTrainer } from './SimulatedTrainer'
import styles from './SimulatorPanel.module.css'
import { simulator } from './simulator'

/**
 * The keys have to be those of `simulation.faults`, since `Faults` uses them to read and to set
 * the switches there.
 */
const faults = {
  silent: 'Nothing arrives',
  split: 'Split frames',
  joined: 'Joined frames',
  damaged: 'Damaged frames',
} as const

const { simulation, central } = simulator

/** Stands beside the app on wide screens: who breathes, what oximeters measure, and what goes wrong. */
export function SimulatorPanel() {
  // The sections below read the shared objects directly and don't subscribe themselves, so they
  // depend on this component rendering again.
  useModel(simulation)
  useModel(central)
  // If several are connected, the first in the order of `simulator.trainers` gets all the buttons.
  const trainer = Object.values(simulator.trainers).find(({ connected }) => connected)
  return (
    <div className={styles.panel}>
      <h2>Simulated devices</h2>
      <Breathing trainer={trainer} />
      <PulseAndBlood />
      <TrainerButtons trainer={trainer} />
      <Faults trainer={trainer} />
    </div>
  )
}

interface TrainerProps {
  /** The connected one. */
  trainer?: SimulatedTrainer
}

/**
 * "Breathe now" has an effect only while the trainer waits for a breath, and "Stop mid-breath"
 * only while one is running; at other times a click does nothing. With "Breathes by itself" off,
 * each following breath needs a click, but one already scheduled still comes.
 */
function Breathing({ trainer }: TrainerProps) {
  return (
    <fieldset>
      <legend>Breathing</legend>
      {patients.map((patient) => (
        <label key={patient}>
          <input
            type="radio"
            name="patient"
            checked={simulation.patient === patient}
            onChange={() => simulation.set({ patient })}
          />{' '}
          {patient}
        </label>
      ))}
      <CheckBox
        title="Breathes by itself"
        checked={simulation.breathesByItself}
        onChange={(breathesByItself) => simulation.set({ breathesByItself })}
      />
      <button type="button" disabled={!trainer} onClick={() => trainer?.breathe()}>
        Breathe now
      </button>
      <button type="button" disabled={!trainer} onClick={() => trainer?.stopBreathing()}>
        Stop mid-breath
      </button>
    </fieldset>
  )
}

/**
 * Oximeters look these values up for each packet, so a change shows in the next reading without
 * connecting again. While the oximeter isn't worn, the sliders still move but the packets carry
 * the values for no measurement. The checkbox asks the opposite of `oximeterWorn`, hence the
 * negation both ways.
 */
function PulseAndBlood() {
  return (
    <fieldset>
      <legend>Pulse and blood</legend>
      <Slider
        title="Blood oxygen"
        unit="%"
        min={80}
        max={102}
        value={simulation.spo2}
        onChange={(spo2) => simulation.set({ spo2 })}
      />
      <Slider
        title="Pulse"
        unit="bpm"
        min={40}
        max={220}
        value={simulation.pulseRate}
        onChange={(pulseRate) => simulation.set({ pulseRate })}
      />
      <CheckBox
        title="Oximeter not worn"
        checked={!simulation.oximeterWorn}
        onChange={(off) => simulation.set({ oximeterWorn: !off })}
      />
      <button
        type="button"
        disabled={!simulator.bloodPressure.connected}
        onClick={() => simulator.bloodPressure.measure()}
      >
        Measure blood pressure
      </button>
    </fieldset>
  )
}

/**
 * Leaving reports an idle trainer even if no run was going on.
 */
function TrainerButtons({ trainer }: TrainerProps) {
  return (
    <fieldset>
      <legend>Trainer</legend>
      <button type="button" disabled={!trainer} onClick={() => trainer?.pressButton()}>
        Press the button
      </button>
      <button type="button" disabled={!trainer} onClick={() => trainer?.leaveRun()}>
        Leave the run
      </button>
    </fieldset>
  )
}

function Faults({ trainer }: TrainerProps) {
  // `trainer` may be undefined, which the filter drops along with devices that aren't connected.
  // The type still allows undefined afterwards, so the buttons below keep their `?.`. Only the
  // first connected trainer is listed, but every connected oximeter.
  const connected = [trainer, ...Object.values(simulator.oximeters), simulator.bloodPressure].filter(
    (device) => device?.connected,
  )
  return (
    <fieldset>
      <legend>Faults</legend>
      {Object.entries(faults).map(([fault, title]) => (
        <CheckBox
          key={fault}
          title={title}
          checked={simulation.faults[fault as keyof typeof faults]}
          onChange={(on) => simulation.setFaults({ [fault]: on })}
        />
      ))}
      <CheckBox
        title="Bluetooth off"
        checked={central.adapter === 'off'}
        onChange={(off) => central.setAdapter(off ? 'off' : 'on')}
      />
      {connected.map((device) => (
        <button type="button" key={device?.name} onClick={() => device?.disconnect()}>
          Lose {device?.name}
        </button>
      ))}
    </fieldset>
  )
}

interface CheckBoxProps {
  title: string
  checked: boolean
  onChange(checked: boolean): void
}

/**
 * Shows what it's given: unless `onChange` alters the source of `checked` and the panel renders
 * again, the tick goes back.
 */
function CheckBox({ title, checked, onChange }: CheckBoxProps) {
  return (
    <label>
      <input type="checkbox" checked={checked} onChange={(event) => onChange(event.target.checked)} /> {title}
    </label>
  )
}

interface SliderProps {
  title: string
  unit: string
  min: number
  max: number
  value: number
  onChange(value: number): void
}

/**
 * `range` collects what isn't named here, `min` and `max`, for the input. `valueAsNumber` matters
 * because `value` would be a string, which would end up in the simulation's numbers.
 */
function Slider({ title, unit, value, onChange, ...range }: SliderProps) {
  return (
    <label>
      {title} <output>{`${value} ${unit}`}</output>
      <input
        type="range"
        {...range}
        value={value}
        onChange={(event) => onChange(event.target.valueAsNumber)}
      />
    </label>
  )
}
