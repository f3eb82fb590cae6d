import { readBegunTexts, storeBegunTexts } from '../../navigation/begunTexts'
import { untilRead } from '../../navigation/untilRead'
import type { PeakFlowBody } from '../../store'

/**
 * Typed peak flows that aren't saved, each as the patient reads of it. They lie on the phone until the diary has them or the
 * patient knows: it may close the app before.
 */
const KEY = 'unsavedPeakFlows'

const kept = () => readBegunTexts<{ texts: readonly string[] }>(KEY)?.texts ?? []
const keep = (texts: readonly string[]) => storeBegunTexts(KEY, texts.length ? { texts } : undefined)

/** What else the phone keeps was typed before it closed the app. */
const ours = new Set<string>()

/** Answers what the patient may have to read. In a family it must say whose it is. */
export function keepUnsaved({ date, value }: PeakFlowBody, name = ''): string {
  const moment = date.replace(/\b\d\b/g, '0$&')
  const peakFlow = `${value}L/min\n${name} ${moment}`
  ours.add(peakFlow)
  keep([...kept(), peakFlow])
  return peakFlow
}

export const forgetUnsaved = (peakFlow: string) => keep(kept().filter((other) => other !== peakFlow))

let lastRead = Promise.resolve()

/** The patient counts on it, and may be on another page by now, or in another app. */
export function tellUnsaved(peakFlow: string, reason: string) {
  const notice = {
    title: '峰流速未能保存',
    message: peakFlow,
    note: `${reason}\n请在哮喘日记中核对，必要时重新录入`,
  }
  lastRead = lastRead.then(() => untilRead(() => notice)).then(() => forgetUnsaved(peakFlow))
}

/** Nobody knows whether those have arrived that were under way when the phone closed the app. */
export function tellLeftUnsaved() {
  for (const peakFlow of kept()) {
    if (ours.has(peakFlow)) continue
    ours.add(peakFlow)
    tellUnsaved(peakFlow, '保存时应用已关闭')
  }
}
