import { inhalerFlowChart } from '../../ui/chart'
import type { InhalerDevice } from './InhalerDevice'
import { InhalerPageModel } from './InhalerPageModel'

export class InhalerTrainingModel extends InhalerPageModel<{ inhaler: InhalerDevice }> {
  readonly device = this.args.inhaler
  readonly chart = inhalerFlowChart(this.device.aeif_max)
  protected readonly lowFlow = 0.1
  inhalation = this.newInhalation()

  override start() {
    super.start()
    if (this.disposed) return
    this.startTrainer()
    this.prompt(this.instruction)
  }

  protected inhaled() {}

  protected trainerLost() {
    this.close()
  }
}
