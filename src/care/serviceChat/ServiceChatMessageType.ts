/** "message_type" of what the app sends. */
export const ServiceChatMessageType = {
  text: 1,
  picture: 2,
  voice: 3,
  video: 4,
  report: 5,
  order: 7,
  product: 9,
  complaint: 11,
  /** Asks for an answer. */
  urge: 13,
} as const
