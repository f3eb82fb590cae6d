import { favouriteNotices } from './noticeKinds'
import { noticesPage } from './noticesPage'

export default noticesPage(favouriteNotices)
