/**
 * What people say about something. The page's model has a `CommentsModel`, its view a `CommentSection` in a
 * `CommentsStart`, with a `CommentBar` as the footer. `commentPlaces` says what differs from page to page.
 */
export { CommentBar } from './CommentBar'
export { CommentSection } from './CommentSection'
export { CommentsModel } from './CommentsModel'
export { CommentsStart } from './CommentsStart'
export { type CommentPlace, commentPlaces } from './commentPlaces'
