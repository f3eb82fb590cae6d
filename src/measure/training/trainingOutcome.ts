import { asObject } from '../../api'
import { toInteger, toText } from '../../api/read'

export interface TrainingOutcome {
  readonly reportId?: number
  readonly points: number
  /** What the training added to the person's strength in the games. */
  readonly fightingValue: number
  readonly message: string
  /** For the dialog at the end; the back end doesn't always want one. */
  readonly praise?: { readonly rows: readonly string[]; readonly best: readonly string[] }
}

/** Reads what the back end answers to a training. By then it's saved, so whatever can't be read is just left out. */
export function readTrainingOutcome(data: unknown): TrainingOutcome {
  const reply = asObject(data) ?? {}
  const alert = asObject(reply.report_alert) ?? {}
  const best = Array.isArray(alert.this_time_best) ? alert.this_time_best : []
  return {
    reportId: toInteger(reply.report_id) || toInteger(asObject(reply.report)?.id) || undefined,
    points: toInteger(reply.task_jifen) ?? 0,
    fightingValue: toInteger(reply.fighting_value) ?? 0,
    message: textOf(reply.message_fighting),
    praise:
      toInteger(alert.is_alert) === 1
        ? { rows: [alert.row1, alert.row2].map(textOf), best: best.slice(0, 2).map(textOf) }
        : undefined,
  }
}

const textOf = (value: unknown) => (value == null ? '' : toText(value).trim())
