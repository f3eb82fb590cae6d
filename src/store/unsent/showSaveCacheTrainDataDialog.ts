import { log } from '../../platform/log'
import { lookupText } from '../../platform/texts'
import { askUser } from '../../ui/overlays/appDialog'
import { showToast } from '../../ui/overlays/toast'
import { type UnsentResult, unsentResults } from './UnsentResults'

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
