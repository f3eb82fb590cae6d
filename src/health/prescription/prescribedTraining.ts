import { ReportSource } from '../../measure/breath'
import type { TrainingArgs } from '../../measure/pages'
import { showToast } from '../../ui/overlays/toast'

interface Prescribed {
  readonly inhaling: boolean
  /** 1 automatic, anything else against a load. */
  readonly trainType?: number
  /** In stars, from 1 to 5. */
  readonly difficulty?: number
  /** In cmH2O. */
  readonly load?: number
  readonly breathCount?: number
}

/** What the trainer is to do. Where that can't be read the user is told: nobody trains at a level that no doctor chose. */
export function prescribedTraining(
  { inhaling, trainType, difficulty = 0, load = 0, breathCount = 0 }: Prescribed,
  planContentId?: number,
): TrainingArgs | undefined {
  const isAutomatic = trainType === 1
  const isReadable = breathCount > 0 && (isAutomatic ? difficulty >= 1 && difficulty <= 5 : load > 0)
  if (!isReadable) {
    showToast('处方内容有误，请联系医生')
    return undefined
  }
  return {
    trainModel: inhaling ? 3 : 4,
    trainType: isAutomatic ? 1 : 2,
    level: isAutomatic ? difficulty : load,
    breathCount,
    source: planContentId === undefined ? ReportSource.rehab : ReportSource.plan,
    planContentId,
  }
}
