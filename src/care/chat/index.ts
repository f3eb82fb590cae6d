/**
 * A chat. The model of its page derives from `ChatModel` and gives the messages the one shape that `ChatView` shows; of
 * its own it draws only its cards. What was typed and not sent is a `Draft`.
 */
export type { ChatContent, ChatMessage } from './ChatMessage'
export { ChatModel, type MediaChoice } from './ChatModel'
export { ChatView } from './ChatView'
export { Draft } from './Draft'
export { uploadChatMedia } from './uploadChatMedia'
