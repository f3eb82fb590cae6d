import type { Api } from '../../api'
import { exerciseVideos, tutorialVideos } from '../../health/planVideos'
import { ok } from '../../reply'

/** The videos of plans: those that show how to exercise, and those along which somebody exercises. */
export function planVideoRoutes(api: Api): void {
  const listed = (planName: string, videos: typeof exerciseVideos) =>
    videos.map(({ name, url, size }) => ({
      planName,
      name,
      url,
      poster: `/img/images/plan/${name}.png`,
      videoSize: size,
    }))
  const tutorials = listed('呼吸康复', tutorialVideos)
  const all = [...tutorials, ...listed('运动训练', exerciseVideos)]

  api.get('partner/prescribe-health/plan-video-list', ({ data }) =>
    ok(data.filter === 'only_rct' ? tutorials : all),
  )
}
