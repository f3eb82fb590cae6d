export { startTraining } from '../training/startTraining'
export { keepMeasured, uploadBreathReport } from './uploadBreathReport'
