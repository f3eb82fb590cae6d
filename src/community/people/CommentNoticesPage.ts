import { commentNotices } from './notices'
import { noticesPage } from './noticesPage'

export default noticesPage(commentNotices)
