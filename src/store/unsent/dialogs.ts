import { localTime } from '../../platform/dates'
import { log } from '../../platform/log'
import { lookupText } from '../../platform/texts'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import type { CacheType } from './cacheTypes'
import { readClaims } from './claims'
import { isNetworkReachable } from './isNetworkReachable'
import { type UnsentResult, unsentResults } from './UnsentResults'
import { uploadAllCacheData } from './upload'

/** What somebody is told whose data the network has failed, though they are safe. */
export const keptText = (typeName = '训练') =>
  `由于网络问题${typeName}数据暂时保存到本地，下次训练会检查上传。`

/**
 * Keeps results that couldn't be sent and then says so. Answers whether the user is done with them ("好的"); what
 * that means, such as closing the page, is the caller's affair. No answer means that they couldn't be kept.
 */
export async function showSaveCacheTrainDataDialog(
  results: readonly UnsentResult[],
  typeName?: string,
): Promise<boolean | undefined> {
  try {
    await unsentResults.keep(...results)
  } catch (error) {
    log('unsent result could not be kept', error)
    const noRoom = error instanceof DOMException && error.name === 'QuotaExceededError'
    showToast(noRoom ? lookupText('neicunxiao') : '数据错误，缓存失败', true)
    return undefined
  }
  return askUser({
    title: '提示',
    message: keptText(typeName),
    cancelText: '取消',
    confirmText: '好的',
    allowBack: false,
    barrierDismissible: false,
  })
}

interface OfferOptions {
  /** What the dialog calls the data. */
  readonly typeName?: string
  readonly onUploaded?: () => void
}

/**
 * Offers to upload what the phone keeps for this person, if any of it is of these types and isn't just being sent.
 * Answers whether it did, without waiting for the user; then nothing new should start.
 */
export async function checkHaveCacheAndShowDialog(
  personId: number,
  types: readonly CacheType[],
  options: OfferOptions = {},
): Promise<boolean> {
  const { isClaimed } = await readClaims()
  const kept = (await unsentResults.of(personId)).filter((result) => !result.setAside && !isClaimed(result))
  const shown = types.map((type) => kept.find((result) => result.type === type)).find(Boolean)
  if (!shown) return false
  void offerUpload(personId, shown.time, options)
  return true
}

async function offerUpload(personId: number, time: number, { typeName = '训练', onUploaded }: OfferOptions) {
  const minute = localTime(new Date(time)).slice(0, 'yyyy-MM-dd HH:mm'.length)
  const agreed = await askUser({
    title: '您有离线数据未上传',
    message: `${minute} 的${typeName}数据由于网络问题未保存成功，是否上传数据？`,
    cancelText: '取消',
    confirmText: '上传数据',
    barrierDismissible: false,
  })
  if (!agreed) return
  if (await whileLoading(isNetworkReachable)) await uploadAllCacheData(personId, onUploaded)
  else showToast('当前网络状态不佳,请检查网络后重新上传')
}
