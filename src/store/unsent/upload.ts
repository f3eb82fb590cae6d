import { type ApiResult, type JsonObject, LOCAL_FAILURE } from '../../api'
import { log } from '../../platform/log'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { cacheTypeTable } from './cacheTypes'
import { type KeptResult, readBody, unsentResults } from './UnsentResults'

/** The back key closes the loading box, so another upload may be asked for before this one has ended. */
let lastUpload: Promise<unknown> = Promise.resolve()

/**
 * Sends everything the phone keeps for this person, one result after the other. It stops when the network or the
 * session fails; what has been taken by then doesn't go up again.
 */
export async function uploadAllCacheData(personId: number, onDone?: () => void) {
  await unsentResults.load()
  if (unsentResults.of(personId).length === 0) return showToast('无离线数据')

  const upload = lastUpload.then(() => uploadUntilStopped(unsentResults.of(personId)))
  lastUpload = upload.catch(() => {})
  const outcomes = await whileLoading(upload, { text: '上传中...', showText: true, autoClose: false })
  const stopped = outcomes.includes('stopped')
  const refused = outcomes.filter((outcome) => outcome === 'refused').length
  const texts = []
  if (stopped) texts.push('上传失败，请检查网络后重试')
  if (refused) texts.push(`有${refused}条数据无法上传，已保留在手机中`)
  showToast(texts.join('。') || '上传成功', refused > 0)
  if (!stopped) onDone?.()
}

type Outcome = 'taken' | 'refused' | 'stopped'

async function uploadUntilStopped(waiting: readonly KeptResult[]): Promise<Outcome[]> {
  const outcomes: Outcome[] = []
  for (const kept of waiting) {
    const outcome = await upload(kept)
    outcomes.push(outcome)
    if (outcome === 'stopped') break
    const noted = outcome === 'taken' ? unsentResults.remove(kept.id) : unsentResults.setAside(kept)
    await noted.catch((error) => log('upload could not be noted', kept.id, error))
  }
  return outcomes
}

async function upload(kept: KeptResult): Promise<Outcome> {
  const { send, settledBy } = cacheTypeTable[kept.type]
  let request: Promise<ApiResult>
  try {
    request = send(await withPackedCurves(readBody(kept)))
  } catch (error) {
    log('unsent result is unreadable', kept.id, kept.type, error)
    return 'refused'
  }
  const result = await request
  if (result.ok || settledBy.includes(result.code!)) return 'taken'
  log('unsent result not taken', kept.id, kept.type, result.code)
  return isRefusedForItsContent(result.code!) ? 'refused' : 'stopped'
}

/** A result whose curves couldn't be packed when it was made is kept with their plain list. */
async function withPackedCurves(body: JsonObject): Promise<JsonObject> {
  if (!Array.isArray(body.pointArray)) return body
  const { encodePointArray } = await import('../../measure/breath')
  return { ...body, pointArray: encodePointArray(body.pointArray) }
}

/** Otherwise the same result may well be taken later: after a login, or when the server has recovered. */
function isRefusedForItsContent(code: number): boolean {
  return ![LOCAL_FAILURE, 401, 405].includes(code) && !(code >= 500 && code < 600)
}
