import { useModel } from '../../ui/useModel'
import { patients } from './breaths'
import styles from './SimulatorPanel.module.css'
import { simulator } from './simulator'

const faults = {
  silent: 'Nothing arrives',
  split: 'Split frames',
  joined: 'Joined frames',
  damaged: 'Damaged frames',
} as const

/** Stands beside the app on wide screens: who breathes, and what goes wrong. */
export function SimulatorPanel() {
  const simulation = useModel(simulator.simulation)
  const central = useModel(simulator.central)
  const trainer = Object.values(simulator.trainers).find(({ connected }) => connected)
  const connected = [trainer, ...Object.values(simulator.oximeters), simulator.bloodPressure].filter(
    (device) => device?.connected,
  )

  return (
    <div className={styles.panel}>
      <h2>Simulated devices</h2>
      <fieldset>
        <legend>Patient</legend>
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
        <label>
          <input
            type="checkbox"
            checked={simulation.breathesByItself}
            onChange={(event) => simulation.set({ breathesByItself: event.target.checked })}
          />{' '}
          Breathes by itself
        </label>
        <button type="button" disabled={!trainer} onClick={() => trainer?.breathe()}>
          Breathe now
        </button>
        <button type="button" disabled={!trainer} onClick={() => trainer?.pressButton()}>
          Press the button
        </button>
        <button
          type="button"
          disabled={!simulator.bloodPressure.connected}
          onClick={() => simulator.bloodPressure.measure()}
        >
          Measure blood pressure
        </button>
      </fieldset>
      <fieldset>
        <legend>Faults</legend>
        {Object.entries(faults).map(([fault, title]) => (
          <label key={fault}>
            <input
              type="checkbox"
              checked={simulation.faults[fault as keyof typeof faults]}
              onChange={(event) => simulation.setFaults({ [fault]: event.target.checked })}
            />{' '}
            {title}
          </label>
        ))}
        <label>
          <input
            type="checkbox"
            checked={central.adapter === 'off'}
            onChange={(event) => central.setAdapter(event.target.checked ? 'off' : 'on')}
          />{' '}
          Bluetooth off
        </label>
        {connected.map((device) => (
          <button type="button" key={device?.name} onClick={() => device?.disconnect()}>
            Lose {device?.name}
          </button>
        ))}
      </fieldset>
    </div>
  )
}
