import type { InhalerDevice } from './InhalerDevice'
import { InhalerPageModel } from './InhalerPageModel'
import { inhalerTargetChart } from './targetChart'

export class InhalerTrainingModel extends InhalerPageModel<{ inhaler: InhalerDevice }> {
  readonly device = this.args.inhaler
  readonly chart = inhalerTargetChart(this.device)
  protected readonly lowFlow = 0.1
  inhalation = this.newInhalation()
  remaining = 3

  override start() {
    super.start()
    if (this.disposed) return
    this.startTrainer()
    this.prompt(this.instruction)
  }

  protected async inhaled() {
    this.remaining--
    this.renew()
    await this.guideExhalation()
    this.startTrainer()
  }
}
