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
  readonly unsent: UnsentResult
}

type UploadContext = Omit<ReportContext, 'userId' | 'patientId'> & { patientId: number }

/**
 * Sends a finished session on the trainer, which outlives the app if that is closed on the way. Whoever calls it
 * keeps the unsent result when there are no `data`.
 */
export async function uploadBreathReport(
  result: DeviceBreathResult,
  cacheType: CacheType,
  context: UploadContext,
): Promise<Upload> {
  summarizeBreathResult(result)
  const plain = buildReportBody(result, { userId: readUserId(), ...context })
  let body: ReportBody
  try {
    body = packReportBody(plain)
  } catch (error) {
    // Kept as it is, the report can be packed when it's uploaded later.
    log('curves could not be packed', error)
    return { unsent: unsentResult(cacheType, context.patientId, plain) }
  }

  const unsent = unsentResult(cacheType, context.patientId, body)
  const notNoted = (error: unknown) => log('upload could not be noted', error)
  await unsentResults.secure(unsent).catch(notNoted)
  const reply = await postBreathRecordBody(body)
  if (!reply.ok) return { message: reply.errorMsg, unsent }
  await unsentResults.remove(unsent.id).catch(notNoted)
  return { data: asObject(reply.data) ?? {}, unsent }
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
  context: UploadContext,
): Promise<SavedReport> {
  return whileLoading(
    async () => {
      const { data, message, unsent } = await uploadBreathReport(result, cacheType, context)
      const reportId = Number(asObject(data?.report)?.id) || Number(data?.report_id) || undefined
      // A lung test counts as saved only with its report; coughs may be taken without one being named.
      if (reportId || (data && cacheType === 'CacheTypePCF')) return { reportId }

      showToast(message || '保存数据失败')
      await unsentResults.keep(unsent).catch((error) => log('result could not be kept', error))
      return { unsent }
    },
    { text: '保存中...', showText: true, autoClose: false },
  )
}
