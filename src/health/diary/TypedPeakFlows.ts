import type { ApiResult } from '../../api'
import { BaseModel } from '../../ui/BaseModel'
import { showToast } from '../../ui/overlays/toast'
import { choosePeakFlow } from './choosePeakFlow'
import type { DiaryPart } from './DiaryPart'
import type { PeakFlow } from './dayRecords'
import { warnIfNeeded } from './medication/warnIfNeeded'
import { saveTypedPeakFlow } from './saveTypedPeakFlow'

/** Whose day it is. */
export interface DiaryDay {
  readonly jzrid?: number
  readonly date: string
}

export interface ShownPeakFlow extends PeakFlow {
  /** It was typed a moment ago. */
  readonly isSaving?: boolean
}

interface Typed extends DiaryDay, ShownPeakFlow {
  readonly answer: Promise<ApiResult>
}

/** Those without an answer. A diary that opens meanwhile shows them too, or they'd be typed once more. */
const underWay = new Set<Typed>()

/** Lets the patient type peak flows, and shows them until the diary has them. */
export class TypedPeakFlows extends BaseModel {
  private typed: readonly Typed[] = []

  constructor(private readonly saved: DiaryPart<readonly PeakFlow[]>) {
    super()
    for (const typed of underWay) this.showUntilSaved(typed)
  }

  /** Those of the day on the screen, each in the place that it keeps: the medicines below them must not move. */
  shownOn({ jzrid, date }: DiaryDay): readonly ShownPeakFlow[] {
    const typed = this.typed.filter((one) => one.jzrid === jzrid && one.date === date)
    const saved = this.saved.record ?? []
    return [
      ...saved.map((one) => typed.findLast(({ id }) => id && id === one.id) ?? one),
      ...typed.filter(({ id }) => !id),
    ]
  }

  /** Another one, or other values of a known one. Nobody waits for the answer: a low one calls for the action plan. */
  async type(day: DiaryDay, known?: PeakFlow) {
    const { jzrid, date } = day
    const seen = this.saved.record?.map((one) => one.id) ?? []
    const chosen = await choosePeakFlow(date, known)
    if (!chosen) return
    const { value, time } = chosen
    const id = known?.id ?? 0
    const body = { jzrid, date: `${date} ${time}`, value, id, is_auto: 0 } as const
    const answer = saveTypedPeakFlow({ body, seen })
    const typed = { ...day, id, value: String(value), measurement_time: time, isSaving: true, answer }
    underWay.add(typed)
    const shown = this.showUntilSaved(typed)
    const result = await answer.finally(() => underWay.delete(typed))
    if (result.ok) warnIfNeeded(result, jzrid)
    else showToast(result.errorMsg || '出错了')
    await shown
  }

  private async showUntilSaved(typed: Typed) {
    this.setTyped([...this.typed, typed])
    if ((await typed.answer).ok) await this.saved.refresh()
    this.setTyped(this.typed.filter((one) => one !== typed))
  }

  private setTyped(typed: readonly Typed[]) {
    this.typed = typed
    this.notify()
  }
}
