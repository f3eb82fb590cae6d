import { ReportSource } from '../../measure/breath'
import type { TrainingArgs } from '../../measure/pages'
import { showAppDialog } from '../../ui/overlays/appDialog'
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

/** What the trainer is to do, unless that can't be read. */
export function readTraining(
  { inhaling, trainType, difficulty = 0, load = 0, breathCount = 0 }: Prescribed,
  planContentId?: number,
): TrainingArgs | undefined {
  const isAutomatic = trainType === 1
  const isReadable = breathCount > 0 && (isAutomatic ? difficulty >= 1 && difficulty <= 5 : load > 0)
  if (!isReadable) return undefined
  return {
    trainModel: inhaling ? 3 : 4,
    trainType: isAutomatic ? 1 : 2,
    level: isAutomatic ? difficulty : load,
    breathCount,
    source: planContentId === undefined ? ReportSource.rehab : ReportSource.plan,
    planContentId,
  }
}

/** Nobody trains at a level that no doctor chose. */
export const showUnreadable = () => showToast('处方内容有误，请联系医生')

export const showPrescriptionNews = () =>
  showAppDialog({ message: '您的康复处方已更新请按最新的处方进行训练', buttonMode: 1 })
