/**
 * What tests, trainings and therapies share. Before such a page opens, `ensureTrainerConnected` and `mayUseTrainer` of
 * `src/device` see to the trainer, and `acceptsRisk` to the consent where there's a risk. Trainings start with
 * `startTraining`.
 *
 * The page's model derives from `TrainerPageModel`, or from `InhalerPageModel` where the trainer stands for an inhaler,
 * with an `OximeterWatch` where somebody exerts themselves. It's a state machine fed with events: samples go to the
 * model, and charts and `useModelByFrame` draw once a frame. While it `isMeasuring`, links and messages open nothing, and
 * what would end the session waits in `afterMeasuring`.
 *
 * A result is on the phone as soon as it's finished, by `keepBreathReport` or `keepMeasured`. Then `uploadBreathReport`
 * sends it, which waits there until the back end has it. What was done for a prescription is told to it with
 * `reportExecution`, and counts once.
 */

export { acceptsTrainingRisk } from './acceptsTrainingRisk'
export { TrainerPageModel } from './TrainerPageModel'
