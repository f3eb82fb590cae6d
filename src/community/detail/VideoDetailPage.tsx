import { Bookmark, Heart, MessageCircleMore, MoreHorizontal, Play } from 'lucide-react'
import { M3u8VideoView } from '../../media/video'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { isCancelled } from '../../session/records/UserInfo'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { CommentBar, CommentSection, CommentsStart } from '../comments'
import type { CommunityContent } from '../content/CommunityContent'
import { ContentTags } from '../content/ContentTags'
import { ReactionButton } from '../content/ReactionButton'
import { plainText } from '../content/texts'
import { authorCredentialTexts } from '../people/credentials'
import { authorDisplayName } from '../people/names'
import { PersonLine } from '../people/PersonLine'
import { ContentSource, ContentTitle } from './ContentTitle'
import { ServiceCard } from './ServiceCard'
import { VideoDetailModel } from './VideoDetailModel'
import styles from './VideoDetailPage.module.css'

interface Props {
  model: VideoDetailModel
}

function VideoDetailPage({ model }: Props) {
  const { address, args, comments, content, viewState } = useModel(model)
  return (
    <PageFrame
      title=""
      name="视频"
      background="#fff"
      ownScroll
      onBack={() => model.back()}
      actions={content && <Actions content={content} model={model} />}
      footer={content && <CommentBar model={comments} />}
    >
      <PullToRefresh onRefresh={() => model.refresh()}>
        {(address || content) && viewState !== 'error' && (
          <M3u8VideoView
            address={address ?? ''}
            ref={(film) => {
              model.film = film
            }}
          />
        )}
        <ViewStateBody model={model} onRetry={() => model.load()}>
          {() => (
            <>
              <About model={model} content={content!} />
              <hr className={styles.band} />
              <CommentsStart model={comments} atComments={args.atComments}>
                <CommentSection model={comments} opensUsers />
              </CommentsStart>
            </>
          )}
        </ViewStateBody>
      </PullToRefresh>
    </PageFrame>
  )
}

const Actions = ({ model, content }: Props & { content: CommunityContent }) => (
  <>
    <ReactionButton
      icon={Bookmark}
      size={24}
      isGiven={content.shoucang === 1}
      aria-label="收藏"
      onClick={() => model.toggleKept()}
    />
    <button type="button" aria-label="更多" onClick={() => model.openMore()}>
      <MoreHorizontal size={24} aria-hidden />
    </button>
  </>
)

function About({ model, content }: Props & { content: CommunityContent }) {
  const { introtext, is_original, publish_up, created, tribeItem, contentTags, user } = content
  const { bm, yy } = authorCredentialTexts(content)
  return (
    <div className={styles.about}>
      <ContentTitle content={content} />
      <p className={styles.text}>简介： {plainText(introtext)}</p>
      {is_original === 0 && <ContentSource content={content} />}
      <p className={styles.note}>发布于{publish_up ?? created}</p>
      {tribeItem && <ServiceCard item={tribeItem} onOpen={() => model.openService()} />}
      <Figures model={model} content={content} />
      <ContentTags tags={contentTags} />
      <div className={styles.author}>
        <PersonLine
          user={user}
          name={authorDisplayName(content)}
          beside={bm}
          below={yy}
          onOpen={isCancelled(user) ? undefined : () => model.openAuthor()}
        />
        {user.doctor && <p className={styles.note}>擅长: {user.doctor.goodAt}</p>}
      </div>
    </div>
  )
}

/** How often the video was played, discussed and praised. The user joins in from here. */
function Figures({ model, content }: Props & { content: CommunityContent }) {
  const { hits, ispraise, community_praises_count } = content
  const comments = useModel(model.comments)
  return (
    <div className={styles.figures}>
      <span role="img" aria-label={`播放${hits}次`}>
        <Play size={18} aria-hidden /> {hits}
      </span>
      <button type="button" onClick={() => comments.write()}>
        <MessageCircleMore size={18} aria-hidden /> 评论{comments.record?.length}
      </button>
      <ReactionButton icon={Heart} isGiven={ispraise !== 0} onClick={() => model.praise()}>
        {ispraise === 1 ? '已赞' : '点赞'}
        {community_praises_count}
      </ReactionButton>
    </div>
  )
}

export default pageModule(VideoDetailModel, VideoDetailPage)
