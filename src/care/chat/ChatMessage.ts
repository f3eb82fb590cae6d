/** What both kinds of chat show in the same way. Addresses are full ones. */
export type ChatContent =
  | { kind: 'text'; text: string }
  | { kind: 'picture'; address: string }
  | { kind: 'voice'; address: string; seconds?: number }
  | { kind: 'video'; address: string }
  /** A grey line from the system. */
  | { kind: 'notice'; text: string }
  /** What only a newer app can show, what can't be read, or a file that isn't there, which the text says. */
  | { kind: 'unknown'; text?: string }

/** Cards are told apart by their kinds, which are others than those above. */
export interface AnyCard {
  kind: string
}

/** A message in the one shape that all chats give theirs when they're read. `Card` is what only this chat has. */
export interface ChatMessage<Card = never> {
  /** Stays the same from one load to the next. */
  id: string
  isOwn: boolean
  /** The sender's picture, as an `Avatar` takes it. */
  avatar?: string
  /** In milliseconds since 1970. */
  time: number
  content: ChatContent | Card
  /** Of a card that stands in the middle of the list, without the sender's picture. */
  isCentred?: boolean
  /** Of an own message that the other side can't have yet. */
  delivery?: 'underWay' | 'failed'
}

const kinds: readonly string[] = [
  'text',
  'picture',
  'voice',
  'video',
  'notice',
  'unknown',
] satisfies ChatContent['kind'][]

/** Tells it from the cards of a single chat. */
export const isChatContent = (content: AnyCard): content is ChatContent => kinds.includes(content.kind)
