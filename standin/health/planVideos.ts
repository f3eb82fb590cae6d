import { repeatedFilm } from '../media/films'
import type { State } from '../state'

/** In the object store. Who wants one has to sign the request. */
export const planVideoFolder = 'plan-videos/'

/** Every ten seconds of a video take 25 KB. */
const video = (name: string, tensOfSeconds: number) => {
  const bytes = repeatedFilm(tensOfSeconds)
  return { name, url: `/oss/${planVideoFolder}${name}.mp4`, size: bytes.length, bytes }
}

/** Along which patients exercise. */
export const exerciseVideos = [video('热身操', 1), video('呼吸操', 6), video('有氧步行', 12)]

export const tutorialVideos = [video('缩唇呼吸', 1), video('腹式呼吸', 3), video('有效咳嗽', 12)]

export function addPlanVideos({ files }: State) {
  for (const { name, bytes } of [...exerciseVideos, ...tutorialVideos])
    files.set(`${planVideoFolder}${name}.mp4`, { type: 'video/mp4', bytes })
}
