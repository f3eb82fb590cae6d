import { commentNotices } from './noticeKinds'
import { noticesPage } from './noticesPage'

export default noticesPage(commentNotices)
