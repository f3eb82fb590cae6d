import { likeNotices } from './notices'
import { noticesPage } from './noticesPage'

export default noticesPage(likeNotices)
