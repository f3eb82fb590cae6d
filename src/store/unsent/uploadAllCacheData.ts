import { type ApiResult, LOCAL_FAILURE } from '../../api'
import { currentSession } from '../../api/identity'
import { log } from '../../platform/log'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { cacheTypeTable } from './cacheTypes'
import { whileClaimed } from './claims'
import { type KeptResult, readBody, unsentResults } from './UnsentResults'
import { withPatience } from './withPatience'

/**
 * Sends everything the phone keeps for this person, one result after the other. It stops when the network or the
 * session fails; what has been taken by then doesn't go up again.
 */
export async function uploadAllCacheData(patientId: number, onDone?: () => void) {
  const waiting = await unsentResults.of(patientId)
  if (waiting.length === 0) return showToast('无离线数据')

  const upload = uploadUntilStopped(waiting)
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
  const session = currentSession()
  // Somebody else may have logged in meanwhile, under whose name the rest would be filed.
  const uploadOrStop = async (id: string) => (session === currentSession() ? upload(id) : 'stopped')
  const uploadClaimed = (id: string) =>
    whileClaimed(id, () => uploadOrStop(id)).catch((error): Outcome => {
      log('unsent result could not be uploaded', id, error)
      return 'stopped'
    })
  // On a slow line the rest follows when nobody looks on any more.
  let last = Promise.resolve<Outcome>('taken')
  const uploads = waiting.map(({ id }) => {
    last = last.then((outcome) => (outcome === 'stopped' ? outcome : uploadClaimed(id)))
    return last
  })

  const outcomes: Outcome[] = []
  for (const upload of uploads) {
    const outcome = await withPatience(upload, 'stopped')
    outcomes.push(outcome)
    if (outcome === 'stopped') break
  }
  return outcomes
}

async function upload(id: string): Promise<Outcome> {
  // Another upload, also one of another window, may have come first.
  const kept = await unsentResults.get(id)
  if (!kept) return 'taken'

  const outcome = await send(kept)
  if (outcome === 'taken') await unsentResults.remove(id)
  if (outcome === 'refused')
    await unsentResults.setAside(kept).catch((error) => log('refusal could not be noted', id, error))
  return outcome
}

async function send(kept: KeptResult): Promise<Outcome> {
  const { send, isTaken } = cacheTypeTable[kept.type]
  let request: Promise<ApiResult>
  try {
    request = send(await readBody(kept), kept.id)
  } catch (error) {
    log('unsent result is unreadable', kept.id, kept.type, error)
    return 'refused'
  }
  const result = await request
  if (isTaken(result)) return 'taken'
  log('unsent result not taken', kept.id, kept.type, result.code)
  return isRefusedForItsContent(result.code!) ? 'refused' : 'stopped'
}

/** Otherwise the same result may well be taken later: after a login, or when the server has recovered. */
function isRefusedForItsContent(code: number): boolean {
  return ![LOCAL_FAILURE, 401, 405].includes(code) && !(code >= 500 && code < 600)
}
