import { noticesPage } from './NoticesPage'
import { favouriteNotices } from './notices'

export default noticesPage(favouriteNotices)
