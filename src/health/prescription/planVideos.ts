import { apiGet, recordsOf } from '../../api'
import { downloadObject } from '../../api/objectStore'
import { looseInteger, type RecordOf, record, textForm } from '../../api/read'
import { type FetchOptions, keptFiles } from '../../platform/files/keptFiles'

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
export async function fetchPlanVideos(filter: '' | 'only_rct', signal?: AbortSignal) {
  return recordsOf(
    await apiGet('partner/prescribe-health/plan-video-list', { filter }, { signal }),
    PlanVideo,
  )
}

/** The video if the phone has it, and has all of it where its size is known. */
export async function findVideo(address: string, size?: number): Promise<Blob | undefined> {
  const kept = await shelf.find(address)
  return size === undefined || kept?.size === size ? kept : undefined
}

export function fetchVideo(address: string, options: FetchOptions = {}): Promise<Blob> {
  return shelf.fetch(address, (signal) => downloadObject(address, signal), options)
}
