/** The talks that go through requests: with customer service about this and that, and with an adviser. */
export type ServiceChatKind =
  'product' | 'order' | 'complaint' | 'platform' | 'healthAdvice' | 'reportReading'
