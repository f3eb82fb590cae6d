import { likeNotices } from './noticeKinds'
import { noticesPage } from './noticesPage'

export default noticesPage(likeNotices)
