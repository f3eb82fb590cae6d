import { favouriteNotices } from './notices'
import { noticesPage } from './noticesPage'

export default noticesPage(favouriteNotices)
