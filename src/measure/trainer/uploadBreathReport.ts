import { type ApiResult, apiFailureResponse, type JsonObject } from '../../api'
import { readUserId } from '../../api/identity'
import { networkErrorMessage } from '../../api/NetworkError'
import { log } from '../../platform/log'
import {
  type CacheType,
  keepOnPhone,
  packCurves,
  postBreathRecordBody,
  type UnsentResult,
  unsentResult,
  unsentResults,
  whileClaimed,
  withPatience,
} from '../../store'
import { buildReportBody, type DeviceBreathResult, type ReportContext } from '../breath'

export interface UploadContext extends Omit<ReportContext, 'userId' | 'patientId'> {
  readonly patientId: number
}

/**
 * Makes the report of a summarised session and puts it on the phone, before anything else is done with it. A session that
 * is secured while it goes on passes the id of its earlier report, which the new one replaces.
 */
export function keepBreathReport(
  result: DeviceBreathResult,
  cacheType: CacheType,
  context: UploadContext,
  id?: string,
): Promise<UnsentResult> {
  const body = buildReportBody(result, { userId: readUserId(), ...context })
  return keepMeasured(body, cacheType, context.patientId, id)
}

/** Puts what was measured of a person on the phone, as it's going to be sent. */
export async function keepMeasured(
  plain: JsonObject,
  cacheType: CacheType,
  patientId: number,
  id?: string,
): Promise<UnsentResult> {
  const measured = unsentResult(cacheType, patientId, plain, id)
  // As it is, for packing takes a moment, in which the phone may close the app.
  await keepOnPhone(measured)
  // Packed, it takes less room and time from here on. What fails at that is packed when it's sent.
  const packed = { ...measured, body: await packCurves(plain).catch(() => plain) }
  await keepOnPhone(packed)
  return packed
}

interface UploadOptions {
  /** Whether the back end is done with the report. */
  readonly isTaken?: (reply: ApiResult) => boolean
  readonly post?: (body: JsonObject) => Promise<ApiResult>
  /** For the plan that asked for it. It's on the phone before the report is sent, and stays there until the plan knows. */
  readonly progress?: UnsentResult
}

/** What the back end has said to the reports that it has taken. */
const taken = new WeakMap<UnsentResult, ApiResult>()

/**
 * Sends a report, which stays on the phone until the back end has taken it. It never fails. On a slow line it answers like one
 * without a network, though the report goes on; whoever sends it again gets the answer to that.
 */
export function uploadBreathReport(
  report: UnsentResult,
  { isTaken = (reply) => reply.ok, post = postBreathRecordBody, progress }: UploadOptions = {},
): Promise<ApiResult> {
  const upload = async () => {
    if (progress) await keepOnPhone(progress)
    const reply = taken.get(report) ?? (await post(report.body))
    if (isTaken(reply)) {
      taken.set(report, reply)
      await unsentResults.remove(report.id)
    }
    return reply
  }
  const uploading = whileClaimed(report.id, upload).catch((error) => {
    log('result could not be sent', error)
    return apiFailureResponse()
  })
  return withPatience(uploading, apiFailureResponse(networkErrorMessage('receiveTimeout'), 'receiveTimeout'))
}
