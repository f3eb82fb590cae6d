import { definePage } from '../navigation/Page'
import type { CommunityContent } from './content/CommunityContent'
import type { ContentGoods } from './content/ContentGoods'
import type { TopicInfo } from './topics/TopicInfo'

/** "scope_type" of an item: also for the whole community, or for its tribe alone. */
export const ContentScope = { community: 1, tribe: 3 }

/** What doctors and patients write for everybody, on the tab 精选, whose key is 2, or 关注, 3. */
export const CommunityPage = definePage<{ key?: number } | undefined>(
  'CommunityPage',
  () => import('./feeds/CommunityPage'),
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
  () => import('./detail/VideoDetailPage'),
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
  () => import('./detail/ArticleDetailPage'),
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
  () => import('./management/ContentManagementPage'),
)

export const LikeNoticesPage = definePage('LikeNoticesPage', () => import('./notices/LikeNoticesPage'))

export const CommentNoticesPage = definePage(
  'CommentNoticesPage',
  () => import('./notices/CommentNoticesPage'),
)

export const FavouriteNoticesPage = definePage(
  'FavouriteNoticesPage',
  () => import('./notices/FavouriteNoticesPage'),
)

/** The tribes, by tab: 全部, 我加入的 (unless another one is asked for) or 已购服务. */
export const TribeCategoryPage = definePage<{ initialTab?: number } | undefined>(
  'TribeCategoryPage',
  () => import('./tribeLists/TribeCategoryPage'),
)

/** Recommended tribes by tag, beginning with this one. */
export const TribeListsPage = definePage<{ categoryId: number }>(
  'TribeListsPage',
  () => import('./tribeLists/TribeListsPage'),
)

/** Finds tribes by name. */
export const TribeSearchPage = definePage('TribeSearchPage', () => import('./tribeLists/TribeSearchPage'))

/** A tribe: for its members what goes on in it, for others who leads it. */
export const TribePage = definePage<{ tribeId: number }>('TribePage', () => import('./tribes/TribePage'))

/** Finds what was written in a tribe. */
export const TribeContentSearchPage = definePage<{ tribeId: number }>(
  'TribeContentSearchPage',
  () => import('./tribes/TribeContentSearchPage'),
)

export const TribeMembersPage = definePage<{ tribeId: number }>(
  'TribeMembersPage',
  () => import('./tribes/TribeMembersPage'),
)

/** Something that a tribe does together, with what was written about it. */
export const NoticeDetailPage = definePage<{ activityId: number }>(
  'NoticeDetailPage',
  () => import('./tribes/NoticeDetailPage'),
)

export interface AskQuestionArgs {
  /** The user id of the doctor who is asked. */
  doctorId: string
  /** An earlier question with which the form begins. */
  oldQuestionId?: string
}

/** Asks the doctor who leads a tribe. */
export const AskQuestionPage = definePage<AskQuestionArgs>(
  'AskQuestionPage',
  () => import('./questions/AskQuestionPage'),
)

/** What the user has asked in a tribe, on one of the tabs 待回答, 已回答 and 已过期. */
export const MyQuestionsPage = definePage<{ tribeId: string; index: number }>(
  'MyQuestionsPage',
  () => import('./questions/MyQuestionsPage'),
)

export interface QuestionDetailArgs {
  questionId: string
  /** Whether it can be discussed: nobody knows yet of one that isn't paid. */
  complete: boolean
}

/** One question with its answer, and what others say about it. */
export const QuestionDetailPage = definePage<QuestionDetailArgs>(
  'QuestionDetailPage',
  () => import('./questions/QuestionDetailPage'),
)

export interface ComplaintArgs {
  what: 'video' | 'article' | 'question' | 'comment'
  id: number
  title: string
  /** Who wrote it, by name. */
  author: string
}

/** Reports to the operators what offends. */
export const ContentComplaintPage = definePage<ComplaintArgs>(
  'ContentComplaintPage',
  () => import('./complaint/ContentComplaintPage'),
)
