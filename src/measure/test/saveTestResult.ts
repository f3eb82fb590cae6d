import { asObject } from '../../api'
import { log } from '../../platform/log'
import { type CacheType, type UnsentResult, unsentResults } from '../../store'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import type { DeviceBreathResult } from '../breath'
import { type UploadContext, uploadBreathReport } from '../trainer/uploadBreathReport'

export interface SavedReport {
  readonly reportId?: number
  /** What now waits on the phone, because the back end doesn't have it. */
  readonly unsent?: UnsentResult
}

/** Uploads the graded result of a test or keeps it on the phone, so that it's safe before anyone is asked anything. */
export async function saveTestResult(
  result: DeviceBreathResult,
  cacheType: CacheType,
  context: UploadContext,
): Promise<SavedReport> {
  return whileLoading(
    async () => {
      const { reply, unsent } = await uploadBreathReport(result, cacheType, context)
      if (reply?.ok) {
        const data = asObject(reply.data)
        const reportId = Number(asObject(data?.report)?.id) || Number(data?.report_id) || undefined
        // A lung test counts as saved only with its report; coughs may be taken without one being named.
        if (reportId || cacheType === 'CacheTypePCF') return { reportId }
      }
      showToast((!reply?.ok && reply?.errorMsg) || '保存数据失败')
      await unsentResults.keep(unsent).catch((error) => log('result could not be kept', error))
      return { unsent }
    },
    { text: '保存中...', showText: true, autoClose: false },
  )
}
