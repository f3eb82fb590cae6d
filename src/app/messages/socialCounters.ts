import { Bookmark, Heart, type LucideIcon, MessageCircleMore, UserPlus } from 'lucide-react'
import { looseInteger, type RecordOf, record } from '../../api/read'
import {
  CommentNoticesPage,
  FansFollowsPage,
  FavouriteNoticesPage,
  LikeNoticesPage,
} from '../../community/pages'
import { openPage } from '../../navigation/navigator'
import { SocialCounterKind } from '../../session/unreadMessages'

/** How much the community has done about the user since they last looked. */
export const SocialCounts = record({
  fans: looseInteger.or(0),
  praise: looseInteger.or(0),
  shoucang: looseInteger.or(0),
  comments: looseInteger.or(0),
})
export type SocialCounts = RecordOf<typeof SocialCounts>

export interface SocialCounter {
  name: keyof SocialCounts
  /** See `SocialCounterKind`. */
  kind: number
  label: string
  icon: LucideIcon
  tone: string
  open: () => void
}

export const socialCounters: readonly SocialCounter[] = [
  {
    name: 'fans',
    kind: SocialCounterKind.fans,
    label: '粉丝',
    icon: UserPlus,
    tone: 'blue',
    open: () => openPage(FansFollowsPage, { tab: 0 }),
  },
  {
    name: 'praise',
    kind: SocialCounterKind.likes,
    label: '赞',
    icon: Heart,
    tone: 'orange',
    open: () => openPage(LikeNoticesPage),
  },
  {
    name: 'shoucang',
    kind: SocialCounterKind.favourites,
    label: '收藏',
    icon: Bookmark,
    tone: 'violet',
    open: () => openPage(FavouriteNoticesPage),
  },
  {
    name: 'comments',
    kind: SocialCounterKind.comments,
    label: '评论',
    icon: MessageCircleMore,
    tone: 'green',
    open: () => openPage(CommentNoticesPage),
  },
]
