export { TRAINER_LOST, TrainerPageModel } from './TrainerPageModel'
export { acceptsTrainingRisk } from './trainingRisk'
