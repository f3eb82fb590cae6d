/** What other areas show of the community, and do in it. */
export {
  deleteContent,
  toggleFavourite,
  toggleFollow,
  toggleFollowIfSure,
  togglePraise,
} from './content/actions'
export { CommunityContent } from './content/CommunityContent'
export { ContentActivity } from './content/ContentActivity'
export { ContentListItem } from './content/ContentListItem'
export { CommentBar } from './content/comments/CommentBar'
export { CommentSection } from './content/comments/CommentSection'
export { CommentsModel } from './content/comments/CommentsModel'
export { FeedItemCard } from './content/FeedItemCard'
export { TribeQuestion } from './content/TribeQuestion'
export { uploadPostImages } from './publish/uploadPostImages'
