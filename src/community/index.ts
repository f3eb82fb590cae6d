/** What other areas show of the community, and do in it. */
export { deleteContent, toggleFavourite, toggleFollow, togglePraise } from './content/actions'
export { CommunityContent, ContentType } from './content/CommunityContent'
export { ContentListItem } from './content/ContentListItem'
export { CommunityChangedEvent, changedContent } from './content/changes'
export { FeedItemCard } from './content/FeedItemCard'
export { showMemberCard } from './people/showMemberCard'
export { uploadPostImages } from './publish/uploadPostImages'
