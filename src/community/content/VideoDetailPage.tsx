/*
 * Shows the comments on a video above a bar for writing one, which appears only once the model has
 * `content`; the list and the bar are given the same comments model, so they share its state.
 */
import { pageModule } from '../../app/navigation/Page'
import { PageFrame } from '../../app/navigation/PageFrame'
import { useModel } from '../../ui/useModel'
import { CommentBar } from './comments/CommentBar'
import { CommentSection } from './comments/CommentSection'
import { VideoDetailModel } from './VideoDetailModel'

function VideoDetailPage({ model }: { model: VideoDetailModel }) {
  const { content, comments } = useModel(model)
  return (
    <PageFrame
      title="视频"
      onBack={() => model.back()}
      background="#fff"
      footer={content && <CommentBar model={comments} place="video" />}
    >
      <CommentSection model={comments} place="video" />
    </PageFrame>
  )
}

export default pageModule(VideoDetailModel, VideoDetailPage)
