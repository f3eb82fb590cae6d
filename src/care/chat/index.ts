export type { ChatContent, ChatMessage } from './ChatMessage'
export { ChatModel, type MediaChoice } from './ChatModel'
export { ChatView } from './ChatView'
export { uploadChatMedia } from './uploadChatMedia'
