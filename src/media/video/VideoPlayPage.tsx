/*
 * Plays one video on a page of its own. Address and title come with the page's arguments, and an
 * empty title gives the frame the name 视频.
 */
import { PageModel, pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import type { VideoPlayArgs } from '../pages'
import { VideoPlayer } from './VideoPlayer'

function VideoPlayView({ model }: { model: PageModel<VideoPlayArgs> }) {
  const { address, title } = model.args
  return (
    <PageFrame title={title} name={title || '视频'} onBack={() => model.back()}>
      <VideoPlayer address={address} />
    </PageFrame>
  )
}

export default pageModule(PageModel<VideoPlayArgs>, VideoPlayView)
