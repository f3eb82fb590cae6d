import { Bookmark, Heart, MessageCircleMore, MoreHorizontal } from 'lucide-react'
import { HtmlContent } from '../../media/html'
import { M3u8VideoView } from '../../media/video'
import { VoiceClip } from '../../media/voice'
import { pageModule } from '../../navigation/Page'
import { PageFrame } from '../../navigation/PageFrame'
import { isCancelled } from '../../session/records/UserInfo'
import { SlimButton } from '../../ui/controls/buttons'
import { PictureButtons } from '../../ui/images/PictureGrid'
import { PullToRefresh } from '../../ui/lists/PullToRefresh'
import { ViewStateBody } from '../../ui/states/ViewStateBody'
import { useModel } from '../../ui/useModel'
import { CommentBar, CommentSection, CommentsStart } from '../comments'
import { ContentState } from '../content/CommunityContent'
import { PraiseFigure } from '../content/ContentFigures'
import { ContentTags } from '../content/ContentTags'
import { GoodsCard } from '../content/GoodsCard'
import { ReactionButton } from '../content/ReactionButton'
import { isHtml } from '../content/texts'
import { articleAuthorCredentials } from '../people/credentials'
import { FollowButton } from '../people/FollowButton'
import { PersonLine } from '../people/PersonLine'
import { ArticleDetailModel } from './ArticleDetailModel'
import styles from './ArticleDetailPage.module.css'
import { ContentSource, ContentTitle } from './ContentTitle'
import { ReadAloudButton } from './ReadAloudButton'
import { ServiceCard } from './ServiceCard'

interface Props {
  model: ArticleDetailModel
}

function ArticleDetailPage({ model }: Props) {
  const { args, author, comments, content } = useModel(model)
  const more = (
    <button type="button" aria-label="更多" onClick={() => model.openMore()}>
      <MoreHorizontal size={24} />
    </button>
  )
  return (
    <PageFrame
      title={author?.nickname}
      name="文章"
      onBack={() => model.back()}
      actions={content && more}
      footer={
        content &&
        model.takesComments && (
          <CommentBar model={comments}>
            <BarActions model={model} />
          </CommentBar>
        )
      }
      background="#fff"
      ownScroll
    >
      <ViewStateBody model={model} onRetry={() => model.load()}>
        {() => (
          <div
            className={styles.page}
            onPlayCapture={({ target }) => target instanceof HTMLMediaElement && model.hear(target)}
          >
            <PullToRefresh onRefresh={() => model.refresh()}>
              <Article model={model} />
              <CommentSection
                model={comments}
                opensUsers={args.opensUsers}
                isReadOnly={!model.takesComments}
              />
            </PullToRefresh>
            {content?.audio_url === '' && (
              <ReadAloudButton model={model.reading} onStart={() => model.readAloud()} />
            )}
          </div>
        )}
      </ViewStateBody>
    </PageFrame>
  )
}

function Article({ model }: Props) {
  const content = model.content!
  const { audio_url, audio_time, contentTags, img, introtext = '', is_original, state, tribeItem } = content
  const { atComments, goods } = model.args
  return (
    <article className={styles.article}>
      <Author model={model} />
      <ContentTitle content={content} />
      {isHtml(introtext) ? (
        <HtmlContent
          html={introtext}
          onLink={model.openLink}
          onPicture={model.openPicture}
          video={(address) => <M3u8VideoView address={address} />}
        />
      ) : (
        introtext && <p className={styles.typed}>{introtext}</p>
      )}
      {goods && <GoodsCard goods={goods} author={content.created_by} />}
      {img.length > 0 && (
        <div className={styles.pictures}>
          <PictureButtons images={img} />
        </div>
      )}
      <ContentTags tags={contentTags} />
      {audio_url && <VoiceClip address={audio_url} seconds={Number(audio_time) || undefined} isPost />}
      {is_original === 0 && !audio_url && <ContentSource content={content} />}
      {tribeItem && <ServiceCard item={tribeItem} onOpen={() => model.openService()} />}
      <CommentsStart model={model.comments} atComments={atComments}>
        <p className={styles.notice}>
          @本内容由[{model.author?.nickname}
          ]发布，作者对本内容涉及知识产权负全部责任。如涉侵权请点击“投诉”举报文章
        </p>
      </CommentsStart>
      {state === ContentState.published && <Figures model={model} />}
    </article>
  )
}

function Author({ model }: Props) {
  const author = model.author!
  const { user, isfocus } = model.content!
  const { opensUsers, isReadOnly } = model.args
  const { bm, yy } = articleAuthorCredentials(author)
  return (
    <PersonLine
      user={{ ...author, c_role: author.cRole, role_sub: author.roleSub }}
      name={author.nickname}
      beside={bm}
      below={yy}
      onOpen={opensUsers && !model.isAuthorCancelled ? () => model.openAuthor() : undefined}
      end={
        !isCancelled(user) && (
          <div className={styles.author}>
            {user.c_role === '2' && user.role_sub === 0 && (
              <SlimButton onClick={() => model.openTribe()}>进入部落</SlimButton>
            )}
            {!isReadOnly && <FollowButton userId={Number(user.id)} isFollowed={isfocus !== 0} />}
          </div>
        )
      }
    />
  )
}

/** When it was written, and what others think of it. */
function Figures({ model }: Props) {
  const content = model.content!
  const { created = '', content_pingluns_count } = content
  return (
    <div className={styles.figures}>
      <span>{created.slice(0, 10)}</span>
      <button type="button" disabled={model.args.isReadOnly} onClick={() => model.comments.write()}>
        <MessageCircleMore size={18} aria-hidden /> {content_pingluns_count || '评论'}
      </button>
      <PraiseFigure content={content} />
    </div>
  )
}

function BarActions({ model }: Props) {
  const { ispraise, shoucang, state } = model.content!
  return (
    <>
      <ReactionButton
        icon={Heart}
        size={24}
        isGiven={ispraise !== 0}
        aria-label="点赞"
        onClick={() => model.praise()}
      />
      {state === ContentState.published && (
        <ReactionButton
          icon={Bookmark}
          size={24}
          isGiven={shoucang === 1}
          aria-label="收藏"
          onClick={() => model.toggleKept()}
        />
      )}
    </>
  )
}

export default pageModule(ArticleDetailModel, ArticleDetailPage)
