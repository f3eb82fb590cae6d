import { placeholderPage } from '../../app/navigation/placeholder'

export default placeholderPage('呼吸数据')
