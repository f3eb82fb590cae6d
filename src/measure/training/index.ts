export { startTraining } from './startTraining'
