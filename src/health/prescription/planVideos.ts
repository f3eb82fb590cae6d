import { apiGet, recordsOf } from '../../api'
import { downloadObject } from '../../api/objectStore'
import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { keptFiles } from '../../platform/files/keptFiles'

/** A video of an exercise or a tutorial. */
export const PlanVideo = record({
  planName: textForm.or(''),
  name: textForm.or(''),
  url: textForm.or(''),
  poster: textForm.or(''),
  /** In bytes. */
  videoSize: looseInteger,
})
export type PlanVideo = RecordOf<typeof PlanVideo>

const shelf = keptFiles('planVideos')

/** Without a filter all of them, else only the tutorials. */
export async function fetchPlanVideos(filter: '' | 'only_rct', signal: AbortSignal) {
  const reply = await apiGet('partner/prescribe-health/plan-video-list', { filter }, { signal })
  return recordsOf(reply, PlanVideo).filter(({ url }) => url)
}

/** The video if the phone has it. Where its size is known, another one is of no use any more and goes. */
export async function findVideo(address: string, size?: number): Promise<Blob | undefined> {
  const kept = await shelf.find(address)
  if (!kept || !size || kept.size === size) return kept
  await shelf.remove(address)
  return undefined
}

/** Whether it's being fetched. Who fetches it again then gets that one. */
export const isOnItsWay = shelf.isOnItsWay

/** Tells how much of it has come, in percent: 0 as long as nobody knows its size. */
export function fetchVideo(
  address: string,
  size: number | undefined,
  onPercent: (percent: number) => void,
): Promise<Blob> {
  return shelf.fetch(address, (signal) => downloadObject(address, signal), {
    onProgress: ({ received, total }) =>
      onPercent(Math.min(100, (100 * received) / (total || size || Number.POSITIVE_INFINITY))),
  })
}
