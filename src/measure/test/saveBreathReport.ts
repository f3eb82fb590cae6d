import { asObject, type JsonObject } from '../../api'
import { readUserId } from '../../app/UserCenterModel'
import { log } from '../../platform/log'
import {
  type CacheType,
  postBreathRecordBody,
  type UnsentResult,
  unsentResult,
  unsentResults,
} from '../../store'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import {
  buildReportBody,
  type DeviceBreathResult,
  packReportBody,
  type ReportBody,
  type ReportContext,
  summarizeBreathResult,
} from '../breath'

interface Upload {
  /** What the back end says about the report that it took. */
  readonly data?: JsonObject
  /** Why it didn't take it. */
  readonly message?: string
  readonly body: ReportBody
}

/** Sends a finished session on the trainer. Whoever calls it keeps the body when there are no `data`. */
export async function uploadBreathReport(
  result: DeviceBreathResult,
  context: Omit<ReportContext, 'userId'>,
): Promise<Upload> {
  summarizeBreathResult(result)
  let body = buildReportBody(result, { userId: readUserId(), ...context })
  try {
    body = packReportBody(body)
  } catch (error) {
    // Kept as it is, the report can be packed when it's uploaded later.
    log('curves could not be packed', error)
    return { body }
  }
  const reply = await postBreathRecordBody(body)
  return reply.ok ? { data: asObject(reply.data) ?? {}, body } : { message: reply.errorMsg, body }
}

export interface SavedReport {
  readonly reportId?: number
  /** What now waits on the phone, because the back end doesn't have it. */
  readonly unsent?: UnsentResult
}

/** Uploads the result of a test or keeps it on the phone, so that it's safe before anyone is asked anything. */
export async function saveTestResult(
  result: DeviceBreathResult,
  cacheType: CacheType,
  context: Omit<ReportContext, 'userId' | 'patientId'> & { patientId: number },
): Promise<SavedReport> {
  return whileLoading(
    async () => {
      const { data, message, body } = await uploadBreathReport(result, context)
      const reportId = Number(asObject(data?.report)?.id) || Number(data?.report_id) || undefined
      // A lung test counts as saved only with its report; coughs may be taken without one being named.
      if (reportId || (data && cacheType === 'CacheTypePCF')) return { reportId }

      showToast(message || '保存数据失败')
      const unsent = unsentResult(cacheType, context.patientId, body)
      await unsentResults.keep(unsent).catch((error) => log('result could not be kept', error))
      return { unsent }
    },
    { text: '保存中...', showText: true, autoClose: false },
  )
}
