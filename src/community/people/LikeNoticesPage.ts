import { noticesPage } from './NoticesPage'
import { likeNotices } from './notices'

export default noticesPage(likeNotices)
