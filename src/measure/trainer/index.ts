export { TrainerPageModel } from './TrainerPageModel'
export { acceptsTrainingRisk } from './trainingRisk'
