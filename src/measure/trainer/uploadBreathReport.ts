import type { ApiResult } from '../../api'
import { readUserId } from '../../app/UserCenterModel'
import { log } from '../../platform/log'
import {
  type CacheType,
  postBreathRecordBody,
  type UnsentResult,
  unsentResult,
  unsentResults,
} from '../../store'
import {
  buildReportBody,
  type DeviceBreathResult,
  packReportBody,
  type ReportBody,
  type ReportContext,
} from '../breath'

interface Upload {
  /** None when the report couldn't be packed, and so never left. */
  readonly reply?: ApiResult
  readonly unsent: UnsentResult
}

export type UploadContext = Omit<ReportContext, 'userId' | 'patientId'> & { patientId: number }

/**
 * Sends a finished and summarised session on the trainer, which outlives the app if that is closed on the way.
 * Whoever calls it keeps the unsent result when the reply isn't a good one.
 */
export async function uploadBreathReport(
  result: DeviceBreathResult,
  cacheType: CacheType,
  context: UploadContext,
): Promise<Upload> {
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
  if (reply.ok) await unsentResults.remove(unsent.id).catch(notNoted)
  return { reply, unsent }
}
