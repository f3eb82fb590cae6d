import { type ApiResult, asObject } from '../../api'
import type { UnsentResult } from '../../store'
import { askUser } from '../../ui/overlays/appDialog'
import { whileLoading } from '../../ui/overlays/loading'
import { showToast } from '../../ui/overlays/toast'
import { uploadBreathReport } from './uploadBreathReport'

export interface SavedReport {
  readonly reportId?: number
  /** What still waits on the phone, because the back end doesn't have it, and why. */
  readonly unsent?: UnsentResult
  readonly problem?: string
}

/** Uploads a test or therapy that the phone has. For `progress` see `uploadBreathReport`. */
export async function uploadResult(unsent: UnsentResult, progress?: UnsentResult): Promise<SavedReport> {
  // A lung test counts as saved only with its report; coughs and therapies may be taken without one being named.
  const needsReport = unsent.type === 'CacheTypeTestIn' || unsent.type === 'CacheTypeTestOut'
  const isSaved = (reply: ApiResult) => reply.ok && (!needsReport || !!reportIdOf(reply))
  const reply = await uploadBreathReport(unsent, { isTaken: isSaved, progress })
  if (isSaved(reply)) return { reportId: reportIdOf(reply) }
  return { unsent, problem: reply.ok ? undefined : reply.errorMsg }
}

function reportIdOf({ data }: ApiResult): number | undefined {
  const report = asObject(data)
  return Number(asObject(report?.report)?.id) || Number(report?.report_id) || undefined
}

/**
 * Covers the page until the result is saved, and says so if it can't be. Whoever takes the box away doesn't stop that, and
 * may come back to the same answer. With `progress` nobody can: whoever left sooner would leave their plan unaware of it.
 */
export async function whileSaving(
  saving: Promise<SavedReport>,
  progress?: UnsentResult,
): Promise<SavedReport> {
  const box = { text: '保存中...', showText: true, autoClose: false, allowBack: !progress }
  const saved = await whileLoading(saving, box)
  if (saved.unsent) showToast(saved.problem || '保存数据失败')
  return saved
}

/** Asks whoever leaves a result that could be neither sent nor kept on the phone. Otherwise it's to be saved again. */
export const acceptsLoss = (name: string) =>
  askUser({
    title: `${name}结果尚未保存，确定要退出吗？`,
    content: null,
    cancelText: '重新保存',
    confirmText: '退出',
    barrierDismissible: false,
  })
