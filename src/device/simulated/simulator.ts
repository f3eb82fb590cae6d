import { bluetooth, replaceBluetooth } from '../../platform/bluetooth'
import { deviceManager } from '../DeviceManager'
import { SimulatedBloodPressureMeter } from './SimulatedBloodPressureMeter'
import { SimulatedBluetooth } from './SimulatedBluetooth'
import { SimulatedOximeter } from './SimulatedOximeter'
import { SimulatedTrainer } from './SimulatedTrainer'
import { Simulation } from './Simulation'

const simulation = new Simulation()

const trainers = {
  WC: new SimulatedTrainer('WC01230001', 'WC', simulation),
  WB: new SimulatedTrainer('WB01230002', 'WB', simulation),
  NE: new SimulatedTrainer('NE01230003', 'NE', simulation),
  /** Of series R, which holds no load above 100 cmH2O and may not be used for inhalers. */
  RC: new SimulatedTrainer('RC01230008', 'WC', simulation),
  /** Goes on by itself from one inhalation through an inhaler to the next. */
  GA: new SimulatedTrainer('GA01230009', 'WC', simulation),
}

const oximeters = {
  CMS50E: new SimulatedOximeter('SpO208-0004', 'CMS50E', simulation),
  CMS50K: new SimulatedOximeter('SpO209-0005', 'CMS50K', simulation),
  O2Ring: new SimulatedOximeter('O2Ring 0006', 'O2Ring', simulation),
}

const bloodPressure = new SimulatedBloodPressureMeter('BP-0007', 'RCEM', simulation)

const central = new SimulatedBluetooth(
  [...Object.values(trainers), ...Object.values(oximeters), bloodPressure],
  bluetooth(),
)

/**
 * Devices for everyone who has none, and for tests. Browser tests reach them as `window.simulator`:
 *
 *   simulator.simulation.set({ patient: 'obstructive', breathesByItself: false })
 *   simulator.simulation.setFaults({ split: true })    // also joined, damaged, silent
 *   simulator.simulation.set({ spo2: 88, pulseRate: 190, oximeterWorn: false })
 *   simulator.trainers.WC.breathe()                    // starts the next breath of a running test
 *   simulator.trainers.WC.stopBreathing()              // gives up in the middle of it
 *   simulator.trainers.WC.leaveRun()                   // someone ends the run on the trainer
 *   simulator.trainers.WC.disconnect()                 // the connection is lost
 *   simulator.trainers.WC.inReach = false              // not found any more, connecting times out
 *   simulator.trainers.WC.battery = 15                 // refuses a firmware update
 *   simulator.trainers.WC.reportStatus(5)              // a faulty sensor
 *   simulator.bloodPressure.measure()                  // someone presses its button
 *   simulator.central.setAdapter('off')                // the phone's Bluetooth is switched off
 *   simulator.deviceManager.addDeviceListener({ … })   // what arrives at the app's side
 */
export const simulator = { simulation, central, trainers, oximeters, bloodPressure, deviceManager }

declare global {
  interface Window {
    simulator?: typeof simulator
  }
}

/** Loading this file puts the simulated devices beside the phone's own Bluetooth. */
replaceBluetooth(central)
window.simulator = simulator
