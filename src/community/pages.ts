import { definePage } from '../app/navigation/Page'
import type { CommunityContent } from './content/CommunityContent'
import type { ContentGoods } from './content/ContentGoods'
import type { TopicInfo } from './topics/TopicInfo'

/** "scope_type" of an item: also for the whole community, or for its tribe alone. */
export const ContentScope = { community: 1, tribe: 3 }

/** What doctors and patients write for everybody, on the tab 精选, whose key is 2, or 关注, 3. */
export const CommunityPage = definePage<{ key?: number } | undefined>(
  'CommunityPage',
  () => import('./topics/CommunityPage'),
)

export interface VideoDetailArgs {
  id: number
  /** Of the video, without its ending, where it's known already. */
  url?: string
  atComments?: boolean
}

/** One video with what others say about it. */
export const VideoDetailPage = definePage<VideoDetailArgs>(
  'VideoDetailPage',
  () => import('./content/VideoDetailPage'),
)

export interface ArticleDetailArgs {
  id: number
  /** Whether taps on people open their pages. */
  opensUsers?: boolean
  goods?: ContentGoods
  /** Leaves out what one does to others' articles: following, writing, praising, keeping. */
  isReadOnly?: boolean
  atComments?: boolean
}

/** One article or dynamic with what others say about it. */
export const ArticleDetailPage = definePage<ArticleDetailArgs>(
  'ArticleDetailPage',
  () => import('./content/ArticleDetailPage'),
)

/** What carries a tag. */
export const HotTagPage = definePage<{ id: number; name: string }>(
  'HotTagPage',
  () => import('./topics/HotTagPage'),
)

/** All topics. With `chooses` it closes with the one that an article or a video is to be about. */
export const TopicListPage = definePage<{ chooses: boolean }, TopicInfo>(
  'TopicListPage',
  () => import('./topics/TopicListPage'),
)

/** One topic and what was written about it. With `chooses` it closes with the topic, once that's chosen. */
export const TopicDetailPage = definePage<{ topicId: number; chooses: boolean }, { topic?: TopicInfo }>(
  'TopicDetailPage',
  () => import('./topics/TopicDetailPage'),
)

/** Writes an article for everybody, or goes on with one. */
export const PostArticlePage = definePage<{ content?: CommunityContent; topic?: TopicInfo } | undefined>(
  'PostArticlePage',
  () => import('./publish/PostArticlePage'),
)

/** Writes something in a tribe, or goes on with it. */
export const PostDynamicPage = definePage<{ tribeId?: number; content?: CommunityContent } | undefined>(
  'PostDynamicPage',
  () => import('./publish/PostDynamicPage'),
)

export interface PostVideoArgs {
  /** Without one it's for the whole community. */
  tribeId?: number
  topic?: TopicInfo
  /** See `ContentScope`. */
  scopeType?: number
}

export const PostVideoPage = definePage<PostVideoArgs | undefined>(
  'PostVideoPage',
  () => import('./publish/PostVideoPage'),
)

/** Somebody's articles and videos, and how many follow them. */
export const UserHomePage = definePage<{ userId: number }>(
  'UserHomePage',
  () => import('./people/UserHomePage'),
)

/** Who follows the user, and whom they follow: the tabs 0 and 1. */
export const FansFollowsPage = definePage<{ tab: number }>(
  'FansFollowsPage',
  () => import('./people/FansFollowsPage'),
)

export interface ContentManagementArgs {
  /** 我发布的, 我的提问, 我的收藏 or 草稿箱. */
  tab: number
  /** Leaving it leads back to the home page instead of the page beneath. */
  returnsHome?: boolean
}

/** What the user has published, asked, kept and begun. */
export const ContentManagementPage = definePage<ContentManagementArgs>(
  'ContentManagementPage',
  () => import('./people/ContentManagementPage'),
)

export const LikeNoticesPage = definePage('LikeNoticesPage', () => import('./people/LikeNoticesPage'))

export const CommentNoticesPage = definePage(
  'CommentNoticesPage',
  () => import('./people/CommentNoticesPage'),
)

export const FavouriteNoticesPage = definePage(
  'FavouriteNoticesPage',
  () => import('./people/FavouriteNoticesPage'),
)

export interface ComplaintArgs {
  what: 'video' | 'article' | 'question' | 'comment'
  id: number
  title: string
  /** Who wrote it, by name. */
  author: string
  /** A comment below an article or a video. What stands below a question counts as content of its own. */
  isComment?: boolean
}

/** Reports to the operators what offends. */
export const ContentComplaintPage = definePage<ComplaintArgs>(
  'ContentComplaintPage',
  () => import('./complaint/ContentComplaintPage'),
)
