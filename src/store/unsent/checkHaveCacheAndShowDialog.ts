import { localTime } from '../../platform/dates'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import type { CacheType } from './cacheTypes'
import { readClaims } from './claims'
import { isNetworkReachable } from './isNetworkReachable'
import { unsentResults } from './UnsentResults'
import { uploadAllCacheData } from './uploadAllCacheData'

interface OfferOptions {
  /** What the dialog calls the data. */
  readonly typeName?: string
}

/**
 * Offers to upload what the phone keeps for this person, if any of it is of these types and isn't just being sent.
 * Answers whether it did, without waiting for the user; then nothing new should start.
 */
export async function checkHaveCacheAndShowDialog(
  patientId: number,
  types: readonly CacheType[],
  options: OfferOptions = {},
): Promise<boolean> {
  const { isClaimed } = await readClaims()
  const kept = (await unsentResults.of(patientId)).filter((result) => !result.setAside && !isClaimed(result))
  const shown = types.map((type) => kept.find((result) => result.type === type)).find(Boolean)
  if (!shown) return false
  void offerUpload(patientId, shown.time, options)
  return true
}

async function offerUpload(patientId: number, time: number, { typeName = '训练' }: OfferOptions) {
  const minute = localTime(new Date(time)).slice(0, 'yyyy-MM-dd HH:mm'.length)
  const agreed = await askUser({
    title: '您有离线数据未上传',
    message: `${minute} 的${typeName}数据由于网络问题未保存成功，是否上传数据？`,
    cancelText: '取消',
    confirmText: '上传数据',
    barrierDismissible: false,
  })
  if (!agreed) return
  if (await whileLoading(isNetworkReachable)) await uploadAllCacheData(patientId)
  else showToast('当前网络状态不佳,请检查网络后重新上传')
}
