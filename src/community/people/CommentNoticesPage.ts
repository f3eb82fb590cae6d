import { noticesPage } from './NoticesPage'
import { commentNotices } from './notices'

export default noticesPage(commentNotices)
