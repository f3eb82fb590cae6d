import { definePage } from '../app/navigation/Page'

export interface ComplaintArgs {
  what: 'video' | 'article' | 'question' | 'comment'
  id: number
  title: string
  /** `cancel` is 2 once the account is gone. */
  author: { name: string; cancel?: number }
  /** A comment below an article or a video. What stands below a question counts as content of its own. */
  isComment?: boolean
}

/** Reports to the operators what offends. */
export const ContentComplaintPage = definePage<ComplaintArgs>(
  'ContentComplaintPage',
  () => import('./complaint/ContentComplaintPage'),
)
