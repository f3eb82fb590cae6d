import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('测量详情')
