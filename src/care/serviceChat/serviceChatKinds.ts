import { adviserServices } from '../adviserServices'
import { ServiceChatMessageType } from './ServiceChatMessageType'

/** The talks that go through requests: with customer service about this and that, and with an adviser. */
export type ServiceChatKind =
  'product' | 'order' | 'complaint' | 'platform' | 'healthAdvice' | 'reportReading'

interface KindOfChat {
  title: string
  /** By which the back end knows it. */
  sessionType: number
  /** The message that tells the other side what the talk is about. */
  card?: number
}

const { healthAdvice, reportReading } = adviserServices

export const serviceChatKinds: Record<ServiceChatKind, KindOfChat> = {
  product: { title: '商品咨询', sessionType: 1, card: ServiceChatMessageType.product },
  order: { title: '商品订单咨询', sessionType: 6, card: ServiceChatMessageType.order },
  complaint: { title: '投诉咨询', sessionType: 7, card: ServiceChatMessageType.complaint },
  platform: { title: '平台咨询', sessionType: 4 },
  healthAdvice: { title: healthAdvice.name, sessionType: healthAdvice.sessionType },
  reportReading: { title: reportReading.name, sessionType: reportReading.sessionType },
}
