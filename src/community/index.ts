/** What other areas show of the community, and do in it. */
export { deleteContent, toggleFavourite, toggleFollow, togglePraise } from './content/actions'
export { CommunityContent, ContentType } from './content/CommunityContent'
export { CommunityChangedEvent, changedContent } from './content/changes'
export { FeedItemCard } from './content/FeedItemCard'
export { uploadPostImages } from './publish/uploadPostImages'
