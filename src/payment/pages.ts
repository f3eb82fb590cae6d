import { definePage } from '../app/navigation/Page'

export interface QuestionPaymentArgs {
  orderNo: string
  tribeId: number
  /** In yuan, as the opener shows it. */
  total: string
  /** 0 for a question, anything else for an adviser's service. */
  service: number
}

/** Pays a question to a doctor or an adviser's service. */
export const QuestionPaymentPage = definePage<QuestionPaymentArgs>(
  'QuestionPaymentPage',
  () => import('./QuestionPaymentPage'),
)
